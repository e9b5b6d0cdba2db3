#pragma once

#include <string>
#include <string_view>
#include <vector>

// The candidate that somebody who wrote `word` most likely meant; empty when none comes close.
std::string_view findSimilar(std::string_view word, const std::vector<std::string>& candidates);
// `; did you mean "main.btn_ok"?` for the end of a message, or nothing.
std::string didYouMean(std::string_view word, const std::vector<std::string>& candidates);
