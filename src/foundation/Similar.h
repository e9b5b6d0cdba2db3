#pragma once

#include <string>
#include <string_view>
#include <vector>

// The candidate that somebody who wrote `word` most likely meant; empty when none comes close. The longer the
// word, the more may differ, unless `mostEdits` says how many letters.
std::string_view findSimilar(std::string_view word, const std::vector<std::string>& candidates, size_t mostEdits = 0);
// `; did you mean "main.btn_ok"?` for the end of a message, or nothing.
std::string didYouMean(std::string_view word, const std::vector<std::string>& candidates);
