#pragma once

#include <string>
#include <string_view>

// Returns how many characters the text has. Here and in the next two functions, a stray byte counts as a character of
// its own.
size_t utf8Length(std::string_view text);
// Returns up to `count` characters, beginning with number `first`; 0 is the first.
std::string_view utf8Substring(std::string_view text, size_t first, size_t count = std::string_view::npos);
// Returns how many bytes the first character takes, or 0 if the text is empty.
size_t utf8FirstSize(std::string_view text);
// Returns the code points. A stray byte becomes U+FFFD.
std::u32string utf8Letters(std::string_view text);
bool isUtf8(std::string_view text);
