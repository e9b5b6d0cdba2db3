#pragma once

#include <string>
#include <string_view>

// A short code by which two people can name a device when they talk, such as "K7QX3-M2PWA". It tells nothing about the
// device's pass.
namespace PassCode {

std::string make(std::string_view passDigest);
// Returns the code that somebody has typed, in its proper form, or "" if it isn't a code. Small letters, other gaps, an
// O for a zero, and an I or L for a one are allowed.
std::string read(std::string_view typed);

}  // namespace PassCode
