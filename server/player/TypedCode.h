#pragma once

#include <algorithm>
#include <cctype>
#include <string>

// Returns a code in the form in which it is kept, however somebody has typed it: in capitals and without white space.
inline std::string readTypedCode(std::string typed) {
  std::erase_if(typed, [](unsigned char letter) { return std::isspace(letter); });
  std::ranges::transform(typed, typed.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
  return typed;
}
