#pragma once

#include "qel/rules/effects/AttrSum.h"

// Each hero stands in one league. Every star that is recorded there helps all heroes, and a league whose heroes are all
// unlocked helps once more. `league` is a record of "LeagueMain", `heroes` what the player's `leagueInfo` says of it.
namespace LeagueRules {

// The value of `lock` for a hero who is unlocked.
inline constexpr int kUnlocked = 2;

// Returns the record of the hero's league, or `Value()` if the hero is in none.
const Value& findLeagueOf(std::string_view heroId);
int countStars(const Value& league, const Value& heroes);
int countUnlocked(const Value& league, const Value& heroes);
inline bool isFull(const Value& league, const Value& heroes) {
  return countUnlocked(league, heroes) == static_cast<int>(league["HeroList"].size());
}
AttrSum getAttributes(const Value& league, const Value& heroes);

}  // namespace LeagueRules
