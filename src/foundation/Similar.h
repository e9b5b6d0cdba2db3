#pragma once

#include <string>
#include <string_view>
#include <vector>

// Returns the candidate that somebody who wrote `word` most likely meant, or "" if none comes close. The result points
// into `candidates`, so the caller has to keep them. `mostEdits` is the number of letters that may differ. 0 stands for
// a quarter of the word's letters, but at least one.
std::string_view findSimilar(std::string_view word, const std::vector<std::string>& candidates, size_t mostEdits = 0);
// Returns `; did you mean "main.btn_ok"?` for the end of a message, or "" if no candidate comes close.
std::string didYouMean(std::string_view word, const std::vector<std::string>& candidates);
