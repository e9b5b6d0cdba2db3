#pragma once

#include <string>
#include <string_view>

// By which two people know a device when they talk, such as "K7QX3-M2PWA": who hears it learns nothing of its pass.
namespace PassCode {

std::string make(std::string_view passDigest);
// As somebody has typed it: in small letters, with other gaps, an O for a zero. Empty for what is none.
std::string read(std::string_view typed);

}  // namespace PassCode
