/*
 * Keeps a player's progress at the practice points, where passing one point can open others. A
 * point is open once it has a record, which `openPoints` creates with 0 stars. `notePass` adds
 * what a win brought, frees the rewards and then calls `openPoints`, so the points that waited for
 * this one open at once.
 */
#include "server/features/challenges/practice/Practice.h"

#include "database/DataReader.h"
#include "qel/rules/challenge/PracticeRules.h"
#include "server/player/Conditions.h"
#include "server/world/Townsfolk.h"

namespace Practice {

Value getState(const Record& player, const Value& pointId) { return player["stagePractice"]["points"][pointId.text()]; }

void setField(Record& player, const Value& point, std::string_view field, const Value& value) {
  player.set({"stagePractice", "points", point["Id"].text(), field}, value);
}

void openPoints(Record& player) {
  if (Townsfolk::isOne(player.getId())) return;
  for (const auto& [id, point] : DataReader::getDataTable("StagePracticePoint").entries()) {
    // Skips points that have a record, so the 0 stars below can't overwrite progress.
    if (getState(player, point["Id"]) || !Conditions::areMet(player, point["UnlockCondition"])) continue;
    if (!point["PrePoint"].isOn() || getState(player, point["PrePoint"])["passed"].isOn())
      setField(player, point, "stars", 0);
  }
}

void notePass(Record& player, const Value& point, const Value& starIds) {
  const Value before = getState(player, point["Id"]);
  Value all = before["starIds"];
  // Adds only new ids. If [1, 3] were saved and this win brought [1, 2], the list becomes [1, 3,
  // 2] and `stars` becomes 3.
  for (const Value& id : starIds.items())
    if (!std::ranges::count(all.items(), id)) all.add(id);
  setField(player, point, "passed", true);
  setField(player, point, "starIds", all);
  setField(player, point, "stars", all.size());
  // Only a field that isn't on yet is set, so winning again doesn't bring back a reward already
  // taken. The reward for all stars counts those of earlier wins too.
  if (!before["firstPassReward"].isOn()) setField(player, point, "firstPassReward", SPracticeRewardState::kCanGet);
  if (!before["fullStarReward"].isOn() && all.size() == point["StarCondition"].size() && !point["StarReward"].empty())
    setField(player, point, "fullStarReward", SPracticeRewardState::kCanGet);
  openPoints(player);
}

}  // namespace Practice
