#pragma once

#include <stdexcept>

// Thrown by `Database` if its file isn't whole, or never was a database. After any other problem, such as a full disk,
// the file is as good as before.
struct DamagedFile : std::runtime_error {
  using std::runtime_error::runtime_error;
};
