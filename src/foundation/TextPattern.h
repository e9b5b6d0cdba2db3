#pragma once

#include <string_view>

// Whether the pattern is found in the text. It may stand anywhere unless it begins with `^` or ends
// with `$`; `.` is any character, `%d` (and a l u w s p x, in capitals the opposite) a class, `%`
// before anything else that character, `[a-z_]` a set, `[^...]` what isn't in it. `*` and `+` repeat
// the item before them as often as possible, `-` as rarely as possible, `?` makes it optional.
bool hasPattern(std::string_view text, std::string_view pattern);
