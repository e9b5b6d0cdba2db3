#include "foundation/Split.h"

std::vector<std::string> split(std::string_view text, std::string_view delimiter, int maxCount) {
  std::vector<std::string> pieces;
  while (maxCount < 1 || static_cast<int>(pieces.size()) < maxCount - 1) {
    const size_t place = delimiter.empty() ? text.npos : text.find(delimiter);
    if (place == text.npos) break;
    pieces.emplace_back(text.substr(0, place));
    text.remove_prefix(place + delimiter.size());
  }
  pieces.emplace_back(text);
  return pieces;
}
