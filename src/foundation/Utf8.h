#pragma once

#include <string>
#include <string_view>

// Texts counted in characters instead of bytes. A stray byte counts as a character of its own.
size_t utf8Length(std::string_view text);
// Up to `count` characters from the given one on (0 is the first).
std::string_view utf8Substring(std::string_view text, size_t first, size_t count = std::string_view::npos);
// How many bytes the first character takes; 0 for an empty text.
size_t utf8FirstSize(std::string_view text);
// The code points; a stray byte gives U+FFFD.
std::u32string utf8Letters(std::string_view text);
bool isUtf8(std::string_view text);
