#pragma once

#include <string>
#include <string_view>

// Replaces every `what` in the text. What was put in isn't searched again.
inline std::string replaceAll(std::string text, std::string_view what, std::string_view by) {
  for (size_t place = 0; (place = text.find(what, place)) != text.npos; place += by.size())
    text.replace(place, what.size(), by);
  return text;
}
