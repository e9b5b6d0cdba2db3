#include "foundation/Utf8.h"

#include <algorithm>

namespace {

// Returns the size of the first character in bytes, or 0 if the text doesn't begin with a whole and valid one.
size_t wholeCharacter(std::string_view text) {
  auto byte = [&](size_t i) { return static_cast<unsigned char>(text[i]); };
  if (text.empty()) return 0;
  if (byte(0) < 0x80) return 1;
  size_t size = byte(0) >= 0xF0 ? 4 : byte(0) >= 0xE0 ? 3 : 2;
  if (byte(0) < 0xC2 || byte(0) > 0xF4 || text.size() < size) return 0;
  for (size_t i = 1; i < size; ++i)
    if ((byte(i) & 0xC0) != 0x80) return 0;
  // Not valid: a character written with too many bytes, half of a surrogate pair, or a number above U+10FFFF.
  if ((byte(0) == 0xE0 && byte(1) < 0xA0) || (byte(0) == 0xED && byte(1) > 0x9F)) return 0;
  if ((byte(0) == 0xF0 && byte(1) < 0x90) || (byte(0) == 0xF4 && byte(1) > 0x8F)) return 0;
  return size;
}

}  // namespace

size_t utf8FirstSize(std::string_view text) { return text.empty() ? 0 : std::max<size_t>(1, wholeCharacter(text)); }

std::u32string utf8Letters(std::string_view text) {
  std::u32string letters;
  letters.reserve(text.size());
  while (!text.empty()) {
    size_t size = wholeCharacter(text);
    char32_t letter =
        size == 0 ? 0xFFFD : static_cast<unsigned char>(text[0]) & (size == 1 ? 0x7F : 0xFF >> (size + 1));
    for (size_t i = 1; i < size; ++i) letter = letter << 6 | (text[i] & 0x3F);
    letters.push_back(letter);
    text.remove_prefix(std::max<size_t>(1, size));
  }
  return letters;
}

size_t utf8Length(std::string_view text) {
  size_t count = 0;
  for (; !text.empty(); ++count) text.remove_prefix(utf8FirstSize(text));
  return count;
}

std::string_view utf8Substring(std::string_view text, size_t first, size_t count) {
  for (; first > 0 && !text.empty(); --first) text.remove_prefix(utf8FirstSize(text));
  size_t size = 0;
  for (; count > 0 && size < text.size(); --count) size += utf8FirstSize(text.substr(size));
  return text.substr(0, size);
}

bool isUtf8(std::string_view text) {
  while (size_t size = wholeCharacter(text)) text.remove_prefix(size);
  return text.empty();
}
