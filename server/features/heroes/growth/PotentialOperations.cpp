// A potential that is open to a hero has a task in "potentialTasks" until its conditions are met. From then on its id
// stands in "potentialTaskDone".

#include "qel/rules/growth/PotentialRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/heroes/growth/Growth.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Conditions.h"
#include "server/player/Inventory.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

bool areConditionsDone(const Value& done, const Value& potentialId) {
  return std::ranges::count(done.items(), potentialId) > 0;
}

// Either writes the task with its progress or, once its conditions are met, moves the potential to
// the done list. A potential without conditions is done at once.
void renewPotentialTask(Record& player, const Value& hero, const Value& config) {
  Value values = Value::map();
  bool isMet = true;
  for (const Value& condition : config["BreakCondition"].items())
    for (const Value& name : condition["params"].items()) {
      const int64_t target = condition[name.text()].asInt();
      // Progress is cut off at the target, so the comparison below holds for surplus too: 12 of 10
      // is stored as 10 and counts as met, 7 of 10 stays 7 and keeps the task open.
      const int64_t reached = std::min(PotentialRules::measure(hero, name.text()), target);
      values.set(std::to_string(values.size()), Value::map({{"currentValue", reached}, {"targetValue", target}}));
      isMet &= reached == target;
    }
  const RecordPath task{"potentialTasks", config["Id"].text()};
  if (!isMet)
    return player.update(task, Value::map({{"taskId", config["Id"]}, {"taskStatus", 0}, {"taskValues", values}}));
  // There may be no task to erase, if the conditions were met the first time they were looked at.
  if (player.get(task)) player.erase(task);
  // Adds without looking for a duplicate. The caller has to leave out potentials that are already
  // in the list.
  player.set("potentialTaskDone", Value(player["potentialTaskDone"]).add(config["Id"]));
}

void renewPotentialTasks(Record& player) {
  if (Townsfolk::isOne(player.getId()) || !Conditions::isUnlocked(player, "HeroPotential")) return;
  // Copies, so that the tasks written in the loop don't disturb what it reads.
  const Value heroes = player["develop"]["heroes"], done = player["potentialTaskDone"];
  for (const auto& [id, hero] : heroes.entries()) {
    const HeroPrototype* prototype = HeroPrototype::find(id);
    const int lockIndex = prototype ? PotentialRules::getLockIndex(*prototype, hero["star"].asInt32()) : 0;
    // Positions count from 1 and stop before the lock: with a lock index of 3, potentials 1 and 2
    // get tasks. A hero without a prototype has index 0 and is passed over.
    for (int position = 1; position < lockIndex; ++position)
      if (const Value& config = PotentialRules::getConfig(*prototype, position); !areConditionsDone(done, config["Id"]))
        renewPotentialTask(player, hero, config);
  }
}

// Searches only this hero's potentials, so an id that belongs to another hero is refused. The
// position returned counts from 1.
int requirePotentialPosition(Call& call, const HeroPrototype& prototype) {
  const std::string id = call.text("potentialId");
  for (int position = 1; position <= PotentialRules::count(prototype); ++position)
    if (PotentialRules::getConfig(prototype, position)["Id"].text() == id) return position;
  throw Refusal{static_cast<int>(RaiseProblem::kNoSuchThing)};
}

Value startBreak(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const HeroPrototype& prototype = *HeroPrototype::find(heroId);
  const int position = requirePotentialPosition(call, prototype);
  const Value& id = PotentialRules::getConfig(prototype, position)["Id"];
  const Value hero = call.player.get({"develop", "heroes", heroId});
  Growth::require(!hero["potentials"][id.text()]["status"].isOn(), RaiseProblem::kDoneAlready);
  Growth::require(PotentialRules::isInTurn(prototype, hero, position), RaiseProblem::kStarTooLow);
  // Looks at the done list and not at the hero, so conditions that were met once stay met.
  Growth::require(areConditionsDone(call.player["potentialTaskDone"], id), RaiseProblem::kConditionOpen);
  // This state is what `feedPotential` asks for: before it the potential takes no fragments.
  call.player.set({"develop", "heroes", heroId, "potentials", id.text()},
                  Value::map({{"status", PotentialState::kBreak}, {"level", 0}, {"energy", 0}}));
  return {};
}

// Takes only as many fragments as the potential's top level needs. The others stay in the bag.
Value feedPotential(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const HeroPrototype& prototype = *HeroPrototype::find(heroId);
  const Value& config = PotentialRules::getConfig(prototype, requirePotentialPosition(call, prototype));
  const RecordPath place{"develop", "heroes", heroId, "potentials", config["Id"].text()};
  const Value own = call.player.get(place);
  // Tested before the next line, which would refuse a finished potential as well, but with the
  // wrong reason.
  Growth::require(own["status"] != PotentialState::kSucc, RaiseProblem::kAtTop);
  Growth::require(own["status"] == PotentialState::kBreak, RaiseProblem::kConditionOpen);

  const Strength strength(call.player.getData());
  const Value& items = call.map("items");
  call.require(!items.empty());
  // Carried from one kind of fragment to the next, so that each kind is measured against what is
  // still lacking after those before it.
  PotentialRules::Charge charge{own["level"].asInt32(), own["energy"].asInt()};
  for (const auto& [itemId, asked] : items.entries()) {
    const int64_t energy = PotentialRules::getPieceEnergy(strength, prototype, itemId);
    // Also keeps the division below from dividing by zero.
    call.require(energy > 0, Growth::kWrongPieces);
    // Rounds up, so that the last fragment may overshoot: with 250 energy to go and 100 a piece,
    // (250 + 99) / 100 gives 3. Once the top is reached this is 0, and the kinds that follow are
    // left in the bag.
    const int64_t useful = (PotentialRules::getEnergyToTop(config, charge) + energy - 1) / energy;
    // The player's number is read through `Parameters` for its range of 1 to 99,999, and then cut
    // to what is useful. Asking for 10 where 3 will do takes 3.
    const int64_t count = std::min(Parameters(items).integer(itemId, 1, 99'999), useful);
    Inventory::take(call.player, itemId, count);
    charge = PotentialRules::feed(config, charge, count * energy);
  }
  // Reaching the top level closes the potential for good, as `kSucc` is refused by both requests.
  const auto status = charge.level < config["MaxLevel"].asInt() ? PotentialState::kBreak : PotentialState::kSucc;
  call.player.set(place, Value::map({{"status", status}, {"level", charge.level}, {"energy", charge.energy}}));
  return {};
}

}  // namespace

// The tasks are renewed on opening as well, because changes to "develop" before that are ignored
// by `renewPotentialTasks`. Heroes raised earlier would otherwise wait for the next change.
extern const Operations kPotentialOperations = Operations()
                                                   .on(Players::kChanged, "develop", renewPotentialTasks)
                                                   .on(Players::kOpened, "HeroPotential", renewPotentialTasks)
                                                   .lockedBy("HeroPotential")
                                                   .on(10685, startBreak)
                                                   .on(10686, feedPotential);
