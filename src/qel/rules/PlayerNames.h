#pragma once

#include <string>

namespace PlayerNames {

// A name by chance, of two or three words of the name tables: short enough, and with nothing forbidden in it.
std::string draw();

}  // namespace PlayerNames
