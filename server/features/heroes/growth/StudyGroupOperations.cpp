#include "qel/rules/growth/StudyGroupRules.h"
#include "qel/rules/heroes/ListedHeroes.h"
#include "server/features/heroes/growth/Growth.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Conditions.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/world/ServerAge.h"
#include "server/world/Townsfolk.h"

namespace {

std::vector<StudyGroupRules::Elite> findElites(const Record& player) {
  const Value heroes = player["develop"]["heroes"];
  std::vector<StudyGroupRules::Elite> elites;
  for (const auto& [id, hero] : heroes.entries())
    if (HeroPrototype::find(id)) elites.push_back({id, hero["quality"].asInt32(), hero["level"].asInt32()});
  std::ranges::sort(elites, &StudyGroupRules::Elite::ranksBefore);
  elites.resize(std::min<size_t>(elites.size(), StudyGroupRules::kEliteCount));
  return elites;
}

int countStudySlots(const Record& player) { return static_cast<int>(player["studyGroup"]["cells"].size()); }

void addStudySlot(Record& player) {
  player.set({"studyGroup", "cells", std::to_string(countStudySlots(player) + 1)},
             Value::map({{"heroId", ""}, {"coolTime", 0}}));
}

// Brings the elite up to date: the player's best heroes by quality and level. A student who has become one of them
// leaves the slot, which then needs no cool-down.
void renewStudyGroup(Record& player) {
  if (Townsfolk::isOne(player.getId()) || !Conditions::isUnlocked(player, "CramSchool")) return;
  const std::vector<StudyGroupRules::Elite> elites = findElites(player);
  if (elites.empty()) return;
  Value ids = Value::list();
  for (const auto& elite : elites) ids.add(elite.id);
  player.update("studyGroup.supStudent", ids);
  player.update("studyGroup.lastSupHeroQuality", elites.back().quality);
  player.update("studyGroup.lastSupHeroLevel", std::ranges::min(elites, {}, &StudyGroupRules::Elite::level).level);
  while (countStudySlots(player) < StudyGroupRules::getFreeSlots()) addStudySlot(player);
  const Value slots = player["studyGroup"]["cells"];
  for (const auto& [index, slot] : slots.entries())
    if (std::ranges::count(ids.items(), slot["heroId"]) > 0) player.set({"studyGroup", "cells", index, "heroId"}, "");
}

Value unlockStudySlot(Call& call) {
  call.integer("consumeType", StudyGroupRules::kPayWithItem, StudyGroupRules::kPayWithItem);
  const int index = countStudySlots(call.player) + 1;
  const int limit = ListedHeroes::countShownAtAge(getServerAgeDays(call.player)) - StudyGroupRules::kEliteCount;
  Growth::require(index <= limit, RaiseProblem::kAtTop);
  Payout::charge(call.player, StudyGroupRules::getUnlockCosts(index));
  addStudySlot(call.player);
  call.player.add("studyGroup.purseCount", 1);
  return {};
}

std::string requireStudySlot(Call& call) {
  return std::to_string(call.integer("slot", 1, countStudySlots(call.player)));
}

Value joinStudySlot(Call& call) {
  const std::string index = requireStudySlot(call), heroId = call.text("heroID");
  const Value group = call.player["studyGroup"];
  Growth::require(Heroes::owns(call.player, heroId), RaiseProblem::kNotOwned);
  call.require(std::ranges::count(group["supStudent"].items(), heroId, &Value::text) == 0, Growth::kNoStudent);
  for (const auto& [other, slot] : group["cells"].entries()) call.require(slot["heroId"] != heroId, Growth::kNoStudent);
  call.require(!group["cells"][index]["heroId"].isOn(), Growth::kSlotNotFree);
  call.require(group["cells"][index]["coolTime"].asInt() <= call.server.nowMs(), GS_COOLING_DOWN);
  call.player.set({"studyGroup", "cells", index, "heroId"}, heroId);
  return {};
}

Value quitStudySlot(Call& call) {
  const std::string index = requireStudySlot(call);
  const RecordPath slot{"studyGroup", "cells", index};
  call.require(call.player.get(slot / "heroId") == call.text("heroID"));
  call.player.set(slot / "heroId", "");
  call.player.set(slot / "coolTime", call.server.nowMs() + StudyGroupRules::getCoolDownSeconds() * 1000);
  return {};
}

Value quickenStudySlot(Call& call) {
  const std::string index = requireStudySlot(call);
  const RecordPath coolTime{"studyGroup", "cells", index, "coolTime"};
  const int64_t leftMs = call.player.get(coolTime).asInt() - call.server.nowMs();
  Growth::require(leftMs > 0, RaiseProblem::kDoneAlready);
  Inventory::take(call.player, "IR_Diamond", StudyGroupRules::getQuickenCost(static_cast<double>(leftMs) / 1000));
  call.player.set(coolTime, 0);
  return {};
}

}  // namespace

extern const Operations kStudyGroupOperations = Operations()
                                                    .on(Players::kChanged, "develop", renewStudyGroup)
                                                    .on(Players::kOpened, "CramSchool", renewStudyGroup)
                                                    .lockedBy("CramSchool")
                                                    .on(10674, unlockStudySlot)
                                                    .on(10675, joinStudySlot)
                                                    .on(10676, quitStudySlot)
                                                    .on(10677, quickenStudySlot);
