// The steps of HeroGrowth.h: what each one costs, and what it needs.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/heroes/HeroGrowth.h"
#include "qel/rules/heroes/SkillRules.h"
#include "qel/rules/strength/Strength.h"

namespace {

constexpr std::string_view kRaiseGold = "IR_Gold";

// Collects the outcome of one step in a chain of `needs` and `costs`, then converts to a `Raise`.
// Costs are gathered even after a problem was found, so a refused raise still tells its price. The
// plan holds references to the hero and to the cache of `strength`, so it must not outlive them.
class RaisePlan {
 public:
  RaisePlan(const Strength& strength, const HeroStrength& hero, std::string_view consumeType = {})
      : _consumeCache(strength.getEffectManager().getConsumeCache()), _hero(hero), _consumeType(consumeType) {}

  // Only the first problem is kept.
  RaisePlan& needs(bool isMet, RaiseProblem otherwise) {
    // The order of the calls thus ranks the problems: `planSkillUp` reports `kSkillLocked` for a
    // locked skill even if the hero's level is too low as well.
    if (!isMet && _raise.isAllowed()) _raise.problem = otherwise;
    return *this;
  }
  RaisePlan& costs(std::string_view itemId, int64_t amount) {
    // Without a `_consumeType`, effects don't change the price. With one they do so before the
    // test for 0, so an item that they make free isn't listed.
    if (!_consumeType.empty())
      amount = _consumeCache.getHeroGrowUpConsume(_consumeType, _hero.getId(), itemId).applyToCost(amount);
    if (amount > 0) _raise.costs.add(Value::map({{"id", itemId}, {"amount", amount}}));
    return *this;
  }
  RaisePlan& costs(const Value& items) {
    // Each item goes through the other overload, so effects apply to it separately.
    for (const Value& item : items.items()) costs(item["id"].text(), item["amount"].asInt());
    return *this;
  }
  operator Raise() const { return _raise; }

 private:
  const ConsumeEffectCache& _consumeCache;
  const HeroStrength& _hero;
  std::string_view _consumeType;
  Raise _raise;
};

// `level` is the level to be reached, counted from 1: unlocking passes 1, a raise passes the
// current level + 1. The first entry of `CostItem` is therefore the price of the unlock.
RaisePlan& addVelarLevel(RaisePlan& plan, const HeroStrength& hero, int level) {
  return plan
      .needs(HeroGrowth::meetsVelarConditions(hero.getPrototype(), hero.getData(), level), RaiseProblem::kConditionOpen)
      .costs(hero.getPrototype().getVelarConfig()["CostItem"][level - 1]);
}

}  // namespace

// An item can stand in several entries, as `costs` appends without merging. With entries of 200
// and 50 for the same item this returns 250, and 0 for an item that isn't listed.
int64_t Raise::getCost(std::string_view itemId) const {
  int64_t sum = 0;
  for (const Value& cost : costs.items())
    if (cost["id"].text() == itemId) sum += cost["amount"].asInt();
  return sum;
}

Raise HeroGrowth::planEvolution(const Strength& strength, std::string_view heroId) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {RaiseProblem::kNotOwned};
  const int quality = hero->getOwnStanding().quality;
  if (!getNextQuality(quality)) return {RaiseProblem::kAtTop};
  // The record of the current quality holds the price and the level for leaving it, so the top
  // quality is ruled out first.
  const Value& step = DataReader::requireRecordById("HeroQualityBase", quality);
  return RaisePlan(strength, *hero, ConsumeEffectType::kHeroQualityCost)
      .needs(hero->getOwnStanding().level >= step["LevelRequest"].asInt(), RaiseProblem::kLevelTooLow)
      .costs(step["CostItem"])
      .costs(kRaiseGold, step["CostGold"].asInt());
}

Raise HeroGrowth::planStarUp(const Strength& strength, std::string_view heroId) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {RaiseProblem::kNotOwned};
  const HeroPrototype& prototype = hero->getPrototype();
  const int star = hero->getOwnStanding().star;
  if (star >= DataReader::getConfigValue("Hero_Maxstar").asInt()) return {RaiseProblem::kAtTop};
  // As with qualities, the current star's record tells what the next star takes. The conditions
  // are checked against the data of the whole player, and `kHeroStarCost` effects apply to
  // fragments and gold alike.
  return RaisePlan(strength, *hero, ConsumeEffectType::kHeroStarCost)
      .needs(meetsStarConditions(strength.getData(), prototype.getStarConditionByStar(star)),
             RaiseProblem::kConditionOpen)
      .costs(prototype.getFragmentId(), prototype.getStarCostFragByStar(star))
      .costs(kRaiseGold, prototype.getStarCostGoldByStar(star));
}

Raise HeroGrowth::planSkillUnlock(const Strength& strength, std::string_view heroId, std::string_view slotId) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {RaiseProblem::kNotOwned};
  const Value& skill = hero->getData()["skills"][slotId];
  if (!skill) return {RaiseProblem::kNoSuchThing};
  RaisePlan plan(strength, *hero);
  // `kCanUnLock` still counts as locked here, so only a skill in the state `kUnLock` is done
  // already.
  plan.needs(skill["lock"] != SkillLockState::kUnLock, RaiseProblem::kDoneAlready)
      .needs(hero->getOwnStanding().star >= hero->getPrototype().getUnLockStarBySkill(slotId),
             RaiseProblem::kStarTooLow);
  // Only the star skill has conditions and a price for its unlock; other slots need just the star.
  // Both branches refer to the local `plan`, whose result is copied into the returned `Raise`.
  return slotId == SkillSlot::kVelar ? addVelarLevel(plan, *hero, 1) : plan;
}

Raise HeroGrowth::planSkillUp(const Strength& strength, std::string_view heroId, std::string_view slotId, int ahead) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {RaiseProblem::kNotOwned};
  const Value& skill = hero->getData()["skills"][slotId];
  if (!skill || slotId == SkillSlot::kVelar) return {RaiseProblem::kNoSuchThing};
  // `ahead` looks at a later step of a series: with a skill at level 5 and `ahead` 2, the step
  // from 7 to 8 is checked and priced.
  const int level = skill["level"].asInt32() + ahead;
  return RaisePlan(strength, *hero, ConsumeEffectType::kHeroSkillCost)
      .needs(skill["lock"] == SkillLockState::kUnLock, RaiseProblem::kSkillLocked)
      .needs(level < SkillRules::getMaxLevel(), RaiseProblem::kAtTop)
      .needs(level < hero->getOwnStanding().level, RaiseProblem::kLevelTooLow)
      .costs("IR_SkillPoint", 1)
      .costs(kRaiseGold, SkillRules::getCostByLevel(slotId, level, heroId));
}

Raise HeroGrowth::planVelarUp(const Strength& strength, std::string_view heroId) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {RaiseProblem::kNotOwned};
  const Value& skill = hero->getData()["skills"][SkillSlot::kVelar];
  if (!skill) return {RaiseProblem::kNoSuchThing};
  const int level = skill["level"].asInt32();
  RaisePlan plan(strength, *hero);
  plan.needs(skill["lock"] == SkillLockState::kUnLock, RaiseProblem::kSkillLocked)
      .needs(level < hero->getPrototype().getVelarConfig()["LevelMax"].asInt(), RaiseProblem::kAtTop);
  // At `LevelMax` this still asks for a level beyond the top, but `kAtTop` is already set and a
  // failed condition can't replace it.
  return addVelarLevel(plan, *hero, level + 1);
}

Raise HeroGrowth::planInnerPoint(const Strength& strength, std::string_view heroId, std::string_view pointId) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {RaiseProblem::kNotOwned};
  const Value& inner = hero->getData()["innerAttr"];
  // Only the open page is searched, so a point of another page ends in `kNoSuchThing`.
  for (const Value& point : hero->getPrototype().getInnerAttrConfig(inner["page"].asInt32())["Points"].items())
    if (point["Id"].text() == pointId)
      return RaisePlan(strength, *hero)
          .needs(std::ranges::count(inner["points"].items(), point["Id"]) == 0, RaiseProblem::kDoneAlready)
          .costs(point["Cost"]);
  return {RaiseProblem::kNoSuchThing};
}

Raise HeroGrowth::planInnerPage(const Strength& strength, std::string_view heroId) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {RaiseProblem::kNotOwned};
  const Value& next = hero->getPrototype().getInnerAttrConfig(hero->getData()["innerAttr"]["page"].asInt32() + 1);
  // Turning the page costs nothing. The test for a missing page must come first: the last one
  // reads `next` even if it is empty, and its answer then no longer matters.
  return RaisePlan(strength, *hero)
      .needs(!next.isNothing(), RaiseProblem::kAtTop)
      .needs(isInnerPageFull(hero->getPrototype(), hero->getData()), RaiseProblem::kConditionOpen)
      .needs(hero->getOwnStanding().star >= next["Star"].asInt(), RaiseProblem::kStarTooLow);
}
