#include "database/DataReader.h"
#include "foundation/Random.h"
#include "qel/rules/growth/RefineRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/heroes/growth/Growth.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"

namespace {

int64_t rollUnits(HeroRefineCategory category, int rolls) {
  const Value& range = DataReader::getConfigValue("HR_RollRange")[std::to_string(static_cast<int>(category))];
  int64_t units = 0;
  for (int i = 0; i < rolls; ++i) units += Random::shared().random(range[0].asInt(), range[1].asInt());
  return units;
}

// The new roll replaces one that the player hasn't yet saved or dropped.
Value rollRefinement(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const auto category = static_cast<HeroRefineCategory>(call.integer("trainType", 1, 2));
  const auto times = static_cast<HeroRefineTimes>(call.integer("numType", 1, 2));
  const Strength strength(call.player.getData());
  const HeroStrength& hero = *strength.findHero(heroId);
  const int quality = hero.getOwnStanding().quality, rolls = times == HeroRefineTimes::kTen ? 10 : 1;
  Growth::require(quality >= RefineRules::getMinQuality(), RaiseProblem::kConditionOpen);
  Growth::require(!RefineRules::isFull(hero.getPrototype(), hero.getData()), RaiseProblem::kAtTop);
  Payout::charge(call.player, RefineRules::getCost(strength, category, times));

  for (const Value& id : hero.getPrototype().getConfig()["RefineId"].items()) {
    const Value& record = DataReader::requireRecordById("HeroRefine", id);
    const std::string_view attrType = record["AttrType"].text();
    const int64_t saved = hero.getData()["refine"][attrType].asInt();
    const int64_t room = std::max<int64_t>(0, RefineRules::getLimit(record, quality) - saved);
    const int64_t change = rollUnits(category, rolls) * record["Unit"].asInt();
    call.player.set({"develop", "heroes", heroId, "tempRefine", attrType}, std::clamp(change, -saved, room));
  }
  Deeds::note(call.player, "heroRefined", rolls, heroId);
  return Value::map({{"hero", Heroes::describe(call.player, heroId)}});
}

template <bool isSaved>
Value endRefinement(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const RecordPath hero{"develop", "heroes", heroId};
  const Value roll = call.player.get(hero / "tempRefine");
  call.require(!roll.empty(), Growth::kNoRollWaiting);
  if (isSaved)
    for (const auto& [attrType, change] : roll.entries()) call.player.add(hero / "refine" / attrType, change.asInt());
  call.player.erase(hero / "tempRefine");
  return Value::map({{"hero", Heroes::describe(call.player, heroId)}});
}

}  // namespace

extern const Operations kRefineOperations = Operations()
                                                .lockedBy("HeroRefine_System")
                                                .on(10671, rollRefinement)
                                                .on(10672, endRefinement<true>)
                                                .on(10673, endRefinement<false>);
