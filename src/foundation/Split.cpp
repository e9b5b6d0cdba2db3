/*
 * Cuts texts into pieces with one shared loop, to which `split` and `splitAtAny` give only their
 * way of finding a delimiter and its length.
 */
#include "foundation/Split.h"

namespace {

// `find` returns the position of the next delimiter, which is `length` long.
template <class Find>
std::vector<std::string> splitWhere(std::string_view text, int maxCount, size_t length, Find find) {
  std::vector<std::string> pieces;
  // Stops one piece early, since the rest is added after the loop.
  while (maxCount < 1 || static_cast<int>(pieces.size()) < maxCount - 1) {
    const size_t place = find(text);
    if (place == text.npos) break;
    pieces.emplace_back(text.substr(0, place));
    text.remove_prefix(place + length);
  }
  // A delimiter at the very end leaves an empty last piece.
  pieces.emplace_back(text);
  return pieces;
}

}  // namespace

std::vector<std::string> split(std::string_view text, std::string_view delimiter, int maxCount) {
  return splitWhere(text, maxCount, delimiter.size(), [delimiter](std::string_view rest) {
    // An empty delimiter would be found at 0 forever without shortening the text.
    return delimiter.empty() ? rest.npos : rest.find(delimiter);
  });
}

std::vector<std::string> splitAtAny(std::string_view text, std::string_view characters, int maxCount) {
  return splitWhere(text, maxCount, 1, [characters](std::string_view rest) { return rest.find_first_of(characters); });
}
