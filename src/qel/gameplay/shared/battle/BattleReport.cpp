#include "qel/gameplay/shared/battle/BattleReport.h"

#include <algorithm>
#include <map>

#include "qel/base/text/Strings.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"

BattleReport BattleReport::of(const BattleRoad& road) {
  std::string note;
  if (!road.hasWon()) {
    note = explainDefeat(road.getSession());
    note += (note.empty() ? "" : "\n") + Strings::get("Result_Advice");
  }
  return {.hasWon = road.hasWon(),
          .fighters = findBestFighters(road.getSession().getBattleRecordsProvider()),
          .note = note,
          .wayBack = road.getWayBack()};
}

std::string explainDefeat(const DualPlayerBattleSession& session) {
  const FinishRecord* end = session.getBattleSimulator().getLogic().getBattleResult();
  if (end && end->result != kBattleSideALose) return "";
  const std::string key = "Result_Lost_" + (end ? end->reason : "PLAYER_LEFT");
  return Strings::has(key) ? Strings::get(key) : "";
}

Value describeDefeat(DualPlayerBattleSession& session) {
  const auto [own, enemy] = session.getParticipantPlayers();
  const Value& statist = session.getResultSummary()["statist"];
  const Value health = statist["players"][enemy->getId()];
  double hp = health["hpTotal"].asNumber();
  // If the player left the battle, the summary lacks the wounds of the enemies that still stand.
  for (const BattleFighter& unit : session.getBattleSimulator().getLogic().getPlayerB().getFightersInCellsOrder())
    hp += unit.getHealth().getHp() - statist["units"][unit.getId()]["hp"].asNumber();
  return Value::map({{"hp", hp}, {"hpTotal", health["hpMaxTotal"]}, {"reason", explainDefeat(session)}});
}

std::vector<BattleReport::Fighter> findBestFighters(const IRecordsProvider& records) {
  constexpr size_t kBest = 3;
  std::map<std::string, BattleReport::Fighter> fighters;
  std::map<int64_t, std::string> actors;  // the acting unit of each use of a skill
  for (int frame = 0; frame <= records.getTotalFrames(); ++frame)
    for (const IRecordsProvider::Event& event : records.allRecordsAtFrame(frame)) {
      const std::string& id = records.getTimelines()[event.timeline].id;
      if (event.name == NewUnitRecord::kEvent && event.data["side"].asInt() == kBattleSideA)
        fighters[id].heroId = event.data["proto"].asText();
      if (event.name == BeginSkillRecord::kEvent) actors[event.data["act"].asInt()] = id;
      if (event.name != HurtRecord::kEvent || fighters.contains(id)) continue;
      if (auto actor = fighters.find(actors[event.data["act"].asInt()]); actor != fighters.end())
        actor->second.damage += event.data["eft"].asInt();
    }
  std::vector<BattleReport::Fighter> order;
  for (const auto& [id, fighter] : fighters) order.push_back(fighter);
  std::ranges::stable_sort(order, std::greater(), &BattleReport::Fighter::damage);
  order.resize(std::min(order.size(), kBest));
  return order;
}
