#pragma once

#include <string>
#include <string_view>

// A short code by which two people can name a device when they talk, such as "K7QX3-M2PWA". It tells nothing about the
// device's pass.
namespace PassCode {

std::string make(std::string_view passDigest);
// Returns the code that somebody has typed, in its proper form. Small letters, other gaps and an O for a zero are
// allowed. Returns "" if it isn't a code.
std::string read(std::string_view typed);

}  // namespace PassCode
