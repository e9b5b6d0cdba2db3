#pragma once

#include <string>
#include <string_view>
#include <vector>

// Returns the pieces between the delimiters, empty ones included, so there is always at least one. If there are more
// than `maxCount`, the last piece holds the rest: `split("12_7_x", "_", 2)` returns "12" and "7_x". 0 means no limit.
std::vector<std::string> split(std::string_view text, std::string_view delimiter, int maxCount = 0);
// Like `split`, but at each of these characters: `splitAtAny("05:00-07:30", ":-")` returns four pieces.
std::vector<std::string> splitAtAny(std::string_view text, std::string_view characters, int maxCount = 0);
