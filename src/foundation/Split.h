#pragma once

#include <string>
#include <string_view>
#include <vector>

// The pieces of the text between the delimiters, empty ones too; always at least one. With `maxCount`
// the last piece holds the rest: `split("12_7_x", "_", 2)` gives "12" and "7_x".
std::vector<std::string> split(std::string_view text, std::string_view delimiter, int maxCount = 0);
// The same at each of these characters: `splitAtAny("05:00-07:30", ":-")` gives four pieces.
std::vector<std::string> splitAtAny(std::string_view text, std::string_view characters, int maxCount = 0);
