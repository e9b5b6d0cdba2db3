/*
 * Finds the candidate with the smallest edit distance to a word and words it as a hint.
 * `findSimilar` hands its best count so far to `countEdits` as the limit, so the search narrows
 * with each better candidate.
 */
#include "foundation/Similar.h"

#include <algorithm>

namespace {

// Returns how many letters must be added, dropped, changed or swapped to turn one word into the other, at most `limit`.
size_t countEdits(std::string_view a, std::string_view b, size_t limit) {
  // The difference in length is the least number of edits possible, so the table can be skipped.
  if (std::max(a.size(), b.size()) - std::min(a.size(), b.size()) >= limit) return limit;
  std::vector<size_t> twoBack(b.size() + 1), last(b.size() + 1), row(b.size() + 1);
  for (size_t j = 0; j <= b.size(); ++j) last[j] = j;
  for (size_t i = 1; i <= a.size(); ++i) {
    row[0] = i;
    for (size_t j = 1; j <= b.size(); ++j) {
      row[j] = std::min({last[j] + 1, row[j - 1] + 1, last[j - 1] + (a[i - 1] != b[j - 1])});
      // Two swapped neighbours cost one edit, so "ab" and "ba" differ by 1, not 2. This needs the
      // row before the last.
      if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1]) row[j] = std::min(row[j], twoBack[j - 2] + 1);
    }
    std::swap(twoBack, last);
    // Now `last` is the finished row, and `row` is the oldest one, free to be overwritten.
    std::swap(last, row);
  }
  return std::min(limit, last[b.size()]);
}

}  // namespace

std::string_view findSimilar(std::string_view word, const std::vector<std::string>& candidates, size_t mostEdits) {
  std::string_view best;
  // This is one more than allowed, because a candidate must stay below it: 9 letters give 3, so 2
  // edits pass. On a tie the earlier candidate stays.
  size_t fewest = mostEdits ? mostEdits + 1 : std::max<size_t>(2, word.size() / 4 + 1);
  for (const std::string& candidate : candidates)
    if (size_t edits = countEdits(word, candidate, fewest); edits < fewest) {
      fewest = edits;
      best = candidate;
    }
  return best;
}

std::string didYouMean(std::string_view word, const std::vector<std::string>& candidates) {
  std::string_view similar = findSimilar(word, candidates);
  return similar.empty() ? "" : "; did you mean \"" + std::string(similar) + "\"?";
}
