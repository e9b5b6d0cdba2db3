#pragma once

#include <string_view>

// True if the pattern is found in the text: anywhere, unless it begins with `^` (only at the start) or ends with `$`
// (only at the end).
// `.` is any character. `%d` is a digit; `%a %l %u %w %s %p %x` are letters, lower case, upper case, letters and
// digits, blanks, punctuation, and hexadecimal digits; a capital (`%D`) means the opposite. `%` before anything else is
// that character. `[a-z_]` is a set, and `[^...]` is everything outside it. `*` and `+` repeat the item before them as
// often as possible, `-` as rarely as possible, and `?` makes it optional.
bool hasPattern(std::string_view text, std::string_view pattern);
