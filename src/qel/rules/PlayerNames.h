#pragma once

#include <string>

namespace PlayerNames {

// Returns a random name, made of two or three words of the name tables. Tries several until one is short enough and has
// no forbidden words.
std::string draw();

}  // namespace PlayerNames
