#include "qel/base/text/ReadingTime.h"

#include <algorithm>

#include "foundation/Utf8.h"

// A Chinese or Japanese character says more than a letter, so it takes longer to read.
float countSecondsToRead(std::string_view words) {
  constexpr float kLettersPerSecond = 16, kSignsPerSecond = 7;
  constexpr char32_t kFirstSign = 0x2E80;
  const std::u32string letters = utf8Letters(words);
  const auto signs = static_cast<float>(std::ranges::count_if(letters, [](char32_t c) { return c >= kFirstSign; }));
  return signs / kSignsPerSecond + (static_cast<float>(letters.size()) - signs) / kLettersPerSecond;
}
