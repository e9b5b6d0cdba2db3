#pragma once

#include <algorithm>
#include <cctype>
#include <string>

// A code as it is kept, however somebody typed it: in capitals, and without blanks.
inline std::string readTypedCode(std::string typed) {
  std::erase_if(typed, [](unsigned char letter) { return std::isspace(letter); });
  std::ranges::transform(typed, typed.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
  return typed;
}
