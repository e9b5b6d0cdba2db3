#include "foundation/Split.h"

namespace {

template <class Find>
std::vector<std::string> cut(std::string_view text, size_t width, int maxCount, Find find) {
  std::vector<std::string> pieces;
  while (maxCount < 1 || static_cast<int>(pieces.size()) < maxCount - 1) {
    size_t place = width == 0 ? text.npos : find(text);
    if (place == text.npos) break;
    pieces.emplace_back(text.substr(0, place));
    text.remove_prefix(place + width);
  }
  pieces.emplace_back(text);
  return pieces;
}

}  // namespace

std::vector<std::string> split(std::string_view text, std::string_view delimiter, int maxCount) {
  return cut(text, delimiter.size(), maxCount, [&](std::string_view rest) { return rest.find(delimiter); });
}

std::vector<std::string> splitAtAny(std::string_view text, std::string_view delimiters, int maxCount) {
  return cut(text, 1, maxCount, [&](std::string_view rest) { return rest.find_first_of(delimiters); });
}
