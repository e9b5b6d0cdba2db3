/*
 * Awakens heroes, which gives them a new model and an awakened level. A player needs two requests:
 * the first sets `awakenUnlock` once the condition tasks are no longer open, the second asks for
 * that flag, charges the price and calls `awaken`. Townsfolk reach `awaken` without flag or price,
 * if their own record meets the targets of the same tasks. Both ways read the "HeroAwake" record
 * that the hero's configuration names.
 */
#include "database/DataReader.h"
#include "qel/rules/heroes/HeroPrototype.h"
#include "server/features/heroes/growth/Growth.h"
#include "server/features/heroes/hero/HeroSkins.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"
#include "server/player/TaskCounter.h"

namespace {

void awaken(Record& player, const std::string& heroId, const Value& awakening) {
  const RecordPath hero{"develop", "heroes", heroId};
  // Also the mark by which `finishAwakening` knows that the hero is done and refuses a second
  // payment.
  player.set(hero / "awakeLevel", 1);
  // The awakened look replaces a skin that the hero wears. The player keeps the skin.
  if (const std::string skinId = Heroes::findSkinId(player.get(hero)); !skinId.empty())
    player.set({"skins", skinId, "state"}, 1);
  // Written after the search for the worn skin, which needs the hero as it was before the new
  // model.
  player.set(hero / "modelId", awakening["Model"]);
}

// Returns `Value()` for a hero who can't awaken.
const Value& findAwakening(std::string_view heroId) {
  // `heroId` must be one that `HeroPrototype::find` knows, since the result is dereferenced at
  // once.
  return DataReader::getRecordById("HeroAwake", HeroPrototype::find(heroId)->getConfig()["Awake"]);
}

const Value& requireAwakening(const std::string& heroId) {
  const Value& awakening = findAwakening(heroId);
  Growth::require(!awakening.isNothing(), RaiseProblem::kNoSuchThing);
  return awakening;
}

Value unlockAwakening(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const RecordPath unlocked{"develop", "heroes", heroId, "awakenUnlock"};
  Growth::require(!call.player.get(unlocked).isOn(), RaiseProblem::kDoneAlready);
  // One task that is still open is enough to refuse the request.
  for (const Value& taskId : requireAwakening(heroId)["UnlockCondition"].items())
    Growth::require(call.player.get({"taskCenter", taskId.text(), "taskStatus"}).asInt() != TaskCounter::kOpen,
                    RaiseProblem::kConditionOpen);
  call.player.set(unlocked, true);
  return {};
}

Value finishAwakening(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Value& awakening = requireAwakening(heroId);
  const RecordPath hero{"develop", "heroes", heroId};
  Growth::require(!call.player.get(hero / "awakeLevel").isOn(), RaiseProblem::kDoneAlready);
  Growth::require(call.player.get(hero / "awakenUnlock").isOn(), RaiseProblem::kConditionOpen);
  // The checks above come first, so a hero who is awakened already or still locked costs the
  // player nothing.
  Payout::charge(call.player, awakening["AwakeConsume"]);
  awaken(call.player, heroId, awakening);
  return {};
}

// Compares the values in the record with the targets instead of asking for a task's status.
// Reaching a target exactly is enough, and an awakening without conditions passes.
bool hasPassedTrials(const Record& player, const Value& awakening) {
  for (const Value& taskId : awakening["UnlockCondition"].items())
    for (const Value& trial : DataReader::getDataByNameIdAndKey("Task", taskId.text(), "Condition").items())
      if (player.get(trial["path"].text()).asInt() < trial["target"].asInt()) return false;
  return true;
}

// Townsfolk awaken their heroes too, so that players see in fights what that is worth.
void awakenTownsmansHeroes(Record& townsman, int /*level*/) {
  // A copy, because `awaken` writes to the same heroes while the loop runs.
  const Value heroes = townsman.get("develop.heroes");
  for (const auto& [heroId, hero] : heroes.entries()) {
    const Value& awakening = findAwakening(heroId);
    if (awakening && hasPassedTrials(townsman, awakening)) awaken(townsman, heroId, awakening);
  }
}

}  // namespace

extern const Operations kAwakenOperations =
    Operations()
        .lockedBy("HeroAwake")
        .on(10678, unlockAwakening)
        .on(10679, finishAwakening)
        .on(Shares::kTownsfolk, "awakening", Shares::kGrowth, awakenTownsmansHeroes);
