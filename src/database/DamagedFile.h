#pragma once

#include <stdexcept>

// What `Database` throws when its file isn't whole, or never was a database. Any other problem, such as a full disk,
// leaves the file as good as it was.
struct DamagedFile : std::runtime_error {
  using std::runtime_error::runtime_error;
};
