/*
 * Gives access to the table of sources, which is walked up to its closing nullptr, and passes
 * questions about worn pieces on to the source that can answer them.
 */
#include "qel/rules/strength/StrengthSource.h"

#include <set>

std::span<const StrengthSource* const> StrengthSources::getAll() {
  size_t count = 0;
  while (kAllStrengthSources[count]) ++count;
  return {kAllStrengthSources, count};
}

const std::vector<std::string_view>& StrengthSources::getKeys() {
  // Built on the first call and then kept. The set drops keys that several sources share and
  // leaves the rest sorted.
  static const std::vector<std::string_view> keys = [] {
    std::set<std::string_view> all;
    for (const StrengthSource* source : getAll()) all.insert(source->keys.begin(), source->keys.end());
    return std::vector(all.begin(), all.end());
  }();
  return keys;
}

// The first source with this function decides, even if its answer is empty; later ones aren't
// asked.
Value StrengthSources::findWorn(const Value& player, std::string_view heroId, int position) {
  for (const StrengthSource* source : getAll())
    if (source->findWorn) return source->findWorn(player, heroId, position);
  return {};
}

Value StrengthSources::listSpentOnWorn(const Value& player, std::string_view heroId, int position, bool ofStars) {
  for (const StrengthSource* source : getAll())
    if (source->listSpentOnWorn) return source->listSpentOnWorn(player, heroId, position, ofStars);
  return {};
}
