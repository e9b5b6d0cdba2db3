/*
 * Answers when an equipment stage is open and which of its points a player may enter, and picks
 * the ratio that belongs to a point. Progress comes in as `passed`, a map from stage to point to
 * state, in which 1 means passed. Nothing is stored here; the rest comes from the data tables.
 */
#include "qel/rules/challenge/EquipStageRules.h"

#include <algorithm>
#include <cmath>

#include "database/DataReader.h"
#include "qel/rules/DayNumber.h"

namespace EquipStageRules {

std::optional<Place> findPoint(std::string_view pointId) {
  // Searches all stages in turn. The position returned counts from 1.
  for (const auto& [id, stage] : DataReader::getDataTable("StageEquip").entries())
    for (size_t i = 0; i < stage["Stage"].size(); ++i)
      if (stage["Stage"][i].text() == pointId) return Place{id, i + 1};
  return std::nullopt;
}

bool isStageOpen(std::string_view stageId, int64_t now) {
  const int today = ResetUtils::getWeek(ResetUtils::toPlayerDay(now));
  return std::ranges::any_of(DataReader::getDataByNameIdAndKey("StageEquip", stageId, "OpenDay").items(),
                             [=](const Value& day) { return day.asInt() == today; });
}

bool isPassPoint(const Value& passed, std::string_view stageId, std::string_view pointId) {
  return passed[stageId][pointId].asInt() == 1;
}

bool isDifficultyPassed(const Value& passed, int64_t difficulty) {
  // One passed point of that difficulty is enough, whichever stage it belongs to.
  for (const auto& [stageId, points] : passed.entries())
    for (const auto& [pointId, state] : points.entries())
      if (state.asInt() == 1 &&
          DataReader::getDataByNameIdAndKey("StageEquipPoint", pointId, "Difficulty") == difficulty)
        return true;
  return false;
}

bool isPointClose(const Value& passed, int64_t level, std::string_view stageId, std::string_view pointId) {
  const Value& point = DataReader::requireRecordById("StageEquipPoint", pointId);
  if (level < point["UnlockLevel"].asInt()) return true;
  // A `PreDifficulty` of 0 asks for nothing.
  if (const int64_t before = point["PreDifficulty"].asInt(); before > 0 && !isDifficultyPassed(passed, before))
    return true;
  // The point required before this one is looked up under the same stage; an empty `OpenPoint`
  // means that there is none.
  return !point["OpenPoint"].text().empty() && !isPassPoint(passed, stageId, point["OpenPoint"].text());
}

int64_t getDayNumber(int64_t openTimeMs, int64_t now) {
  // An opening time of 0 or less counts as day 1. Others are turned from milliseconds into seconds
  // first.
  return openTimeMs <= 0 ? 1 : countDaysSince(openTimeMs / 1000, now);
}

double getRatio(const Value& bracket, std::string_view pointId) {
  const Value& ratios = bracket["difficulty"];
  // Points beyond the end of the list share its last ratio: with 3 ratios, position 5 uses entry
  // 2.
  return ratios[std::min(findPoint(pointId).value_or(Place()).position, ratios.size()) - 1].asNumber();
}

}  // namespace EquipStageRules
