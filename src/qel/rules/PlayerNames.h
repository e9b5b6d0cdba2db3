#pragma once

#include <string>

namespace PlayerNames {

// Returns a random name, made of two or three words of the name tables. Draws up to ten times until a name is short
// enough and has no forbidden words; the last one drawn is returned in any case.
std::string draw();

}  // namespace PlayerNames
