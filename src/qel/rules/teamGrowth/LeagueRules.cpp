/*
 * Computes what a league gives from the stars and locks recorded for its heroes. The stars set the
 * level of the league's attributes, and a league with all heroes unlocked adds a second set once.
 */
#include "qel/rules/teamGrowth/LeagueRules.h"

#include <algorithm>

#include "database/DataReader.h"

namespace LeagueRules {

const Value& findLeagueOf(std::string_view heroId) {
  // The function returns a reference, so the empty result must outlive the call.
  static const Value nothing;
  for (const auto& [id, league] : DataReader::getDataTable("LeagueMain").entries())
    if (std::ranges::count(league["HeroList"].items(), heroId, &Value::text) > 0) return league;
  return nothing;
}

int countStars(const Value& league, const Value& heroes) {
  int stars = 0;
  for (const Value& heroId : league["HeroList"].items()) stars += heroes[heroId.text()]["star"].asInt32();
  return stars;
}

int countUnlocked(const Value& league, const Value& heroes) {
  return static_cast<int>(std::ranges::count_if(league["HeroList"].items(), [&](const Value& heroId) {
    return heroes[heroId.text()]["lock"].asInt() == kUnlocked;
  }));
}

// Stars of 3, 0 and 5 make level 8 for "Attr".
AttrSum getAttributes(const Value& league, const Value& heroes) {
  AttrSum sum(league["Attr"].text(), countStars(league, heroes));
  if (isFull(league, heroes)) sum.add(league["FullAttr"].text());
  return sum;
}

}  // namespace LeagueRules
