/*
 * Works out teams, file points, birthdays and honour points for the collection from tables and
 * from what the caller knows of the player. The team index and the room pages are built when first
 * asked for and then kept in statics, so the references returned stay usable.
 */
#include "qel/rules/collection/CollectRules.h"

#include <algorithm>
#include <chrono>
#include <map>

#include "database/DataReader.h"

namespace CollectRules {

const Value& findTeamOf(std::string_view heroId) {
  static const Value teams = [] {
    Value byHero = Value::map();
    // A hero who is listed in several teams belongs to the first one in table order, because later
    // teams don't overwrite the entry.
    for (const auto& [id, team] : DataReader::getDataTable("CollectTeam").entries())
      for (const Value& member : team["Hero"].items())
        if (!byHero.has(member.text())) byHero.set(member.text(), team);
    return byHero;
  }();
  return teams[heroId];
}

int countReachedSteps(const Value& team, int stars) {
  const auto isReached = [stars](const Value& step) { return stars >= step["star"].asInt(); };
  return static_cast<int>(std::ranges::count_if(team["Rewards"].items(), isReached));
}

int getQualityLevel(int quality) {
  return DataReader::getConfigValue("BeStronger_QualityLevel")[std::to_string(quality)].asInt32(1);
}

int getFilePoints(const Value& file, const Value& recorded) {
  int points = 0;
  // Heroes without a record add nothing. One with star 3 and a quality of level 2 adds 5.
  for (const Value& heroId : file["Hero"].items())
    if (const Value& hero = recorded[heroId.text()])
      points += getFileWorth(hero["star"].asInt32(), hero["quality"].asInt32());
  return points;
}

bool isBirthday(const DateTime& today, int month, int day) {
  const bool hasLeapDay = std::chrono::year(today.year).is_leap();
  if (month == 2 && day == 29 && !hasLeapDay) day = 28;
  return today.month == month && today.day == day;
}

const Value& getRoomItems(std::string_view page) {
  static std::map<std::string, Value, std::less<>> pages;
  // A map doesn't move its entries when it grows, so references to earlier pages outlast the
  // loading of others.
  auto found = pages.find(page);
  if (found == pages.end())
    found = pages.emplace(page, DataReader::getRecordsByConditionStr("Item", "Page = ?", {page})).first;
  return found->second;
}

int64_t getHonourPoints(const Callback<bool(std::string_view itemId)>& isHeld) {
  int64_t points = 0;
  for (const auto& [id, item] : getRoomItems("HONOUR").entries())
    if (isHeld(id)) points += item["HonourPoint"].asInt();
  return points;
}

}  // namespace CollectRules
