#include "qel/rules/challenge/TeamBattleRules.h"

#include <algorithm>

#include "qel/rules/heroes/TeamRecord.h"

Value TeamBattleRules::completeFormation(const Value& saved, std::vector<std::string> heroIds) {
  const Value before = TeamRecord::fromValue(saved).getWave(0);
  Value wave = Value::map();
  for (const auto& [place, heroId] : before.entries())
    if (std::erase(heroIds, heroId.text()) > 0) wave.set(place, heroId);
  std::ranges::sort(heroIds);
  for (const std::string& heroId : heroIds) {
    const bool isTank = DataReader::getDataByNameIdAndKey("HeroBase", heroId, "Type") == "TANK";
    const std::string_view places = isTank ? "213546" : "546213";
    const char free = *std::ranges::find_if(places, [&](char place) { return !wave.has(std::string(1, place)); });
    wave.set(std::string(1, free), heroId);
  }
  return TeamRecord{{wave}}.toValue();
}
