/*
 * Changes costs and rewards by the "Consume" effects of a player. `ConsumeAddEffect::from` reads
 * an effect from its parameters, and `addEffect` stores it if its type is known. The getters
 * differ only in their filters: all end in `getConsumeFactor`, which adds up the matching effects.
 * The caller then applies the resulting `ConsumeFactor` to an amount as a cost or as a reward.
 */
#include "qel/rules/effects/ConsumeEffectCache.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/Floor.h"
#include "qel/rules/heroes/HeroPrototype.h"

namespace {

// These are the types that `getHeroGrowUpConsume` accepts.
bool isHeroConsumeEffectType(std::string_view type) {
  using namespace ConsumeEffectType;
  constexpr std::string_view kTypes[] = {kHeroLevelCost, kHeroQualityCost, kHeroStarCost,
                                         kEquipLeveCost, kHeroSkillCost,   kHeroBuyExpItemCost};
  return std::ranges::count(kTypes, type) > 0;
}

bool isConsumeEffectType(std::string_view type) {
  using namespace ConsumeEffectType;
  constexpr std::string_view kOthers[] = {
      kActivity,       kArenaProduce,    kArtifactPoint,           kBuyGoldMaker, kBuyStamina,  kClubReopenCost,
      kHeroRefineCost, kZyvBattleReward, ConsumeEffectType::kMyth, kStageProduce, kTowerProduce};
  return isHeroConsumeEffectType(type) || std::ranges::count(kOthers, type) > 0;
}

// The fixed part comes first: 100 with `custom` -20 and `rate` 0.5 becomes 80 * 1.5 = 120. Each
// factor is held at 0 by itself, since two negative ones would otherwise multiply to a positive
// amount.
double changeAmount(const ConsumeFactor& factor, int64_t amount) {
  return std::max(0.0, static_cast<double>(amount) + factor.custom) * std::max(0.0, 1 + factor.rate);
}

}  // namespace

// Negating before and after turns rounding down into rounding up: 10 at a rate of 0.25 is 12.5,
// -12.5 goes down to -13, and the cost is 13. As a reward the same amount would be 12.
int64_t ConsumeFactor::applyToCost(int64_t amount) const {
  return static_cast<int64_t>(-tolerantFloor(-changeAmount(*this, amount)));
}

int64_t ConsumeFactor::applyToReward(int64_t amount) const {
  return static_cast<int64_t>(tolerantFloor(changeAmount(*this, amount)));
}

// Fills either `rate` or `value` and leaves the other at 0, so that `getConsumeFactor` can add
// both without asking which one is meant.
ConsumeAddEffect ConsumeAddEffect::from(const SpecialEffect& effect) {
  const Value& parameter = effect.getParameter();
  ConsumeAddEffect made{parameter["consumeType"].asText(), parameter["itemType"].asText(), parameter["subSystem"]};
  (parameter["isRate"].isOn() ? made.rate : made.value) = effect.value;
  return made;
}

bool ConsumeAddEffect::names(std::string_view target) const {
  return std::ranges::count(subSystem.items(), target, &Value::text) > 0;
}

void ConsumeEffectCache::addEffect(ConsumeAddEffect effect) {
  if (isConsumeEffectType(effect.consumeType)) _effects.push_back(std::move(effect));
}

// Rates are added, not multiplied: 0.25 and 0.5 make 0.75. Without a filter every effect of the
// type counts, and without a match the factor changes nothing.
ConsumeFactor ConsumeEffectCache::getConsumeFactor(std::string_view consumeType, const Filter& filter) const {
  if (!isConsumeEffectType(consumeType))
    throw std::invalid_argument(std::string(consumeType) + "is not in ConsumeEffectType");
  ConsumeFactor factor;
  for (const ConsumeAddEffect& effect : _effects) {
    if (effect.consumeType != consumeType || (filter && !filter(effect))) continue;
    factor.custom += effect.value;
    factor.rate += effect.rate;
  }
  return factor;
}

// The item type must be equal, so an effect that names no item isn't found when a certain item is
// asked for.
ConsumeFactor ConsumeEffectCache::getConsumeFactorByItemType(std::string_view consumeType,
                                                             std::string_view itemType) const {
  return getConsumeFactor(consumeType, [&](const ConsumeAddEffect& effect) { return effect.itemType == itemType; });
}

ConsumeFactor ConsumeEffectCache::getHeroGrowUpConsume(std::string_view consumeType, std::string_view heroId,
                                                       std::string_view itemType) const {
  if (!isHeroConsumeEffectType(consumeType))
    throw std::invalid_argument(std::string(consumeType) + "is not in HeroConsumeEffectType");
  // For an unknown hero only the effects for "ALL" count. Otherwise one flag of the hero in
  // `subSystem` is enough.
  const HeroPrototype* hero = HeroPrototype::find(heroId);
  return getConsumeFactor(consumeType, [&](const ConsumeAddEffect& effect) {
    const auto isNamed = [&](const std::string& flag) { return effect.names(flag); };
    return effect.itemType == itemType &&
           (effect.names(EffectTarget::kAll) || (hero && std::ranges::any_of(hero->getFlagMap(), isNamed)));
  });
}

ConsumeFactor ConsumeEffectCache::getStageProduce(std::string_view stageId, std::string_view itemType) const {
  return getConsumeFactor(ConsumeEffectType::kStageProduce, [&](const ConsumeAddEffect& effect) {
    return effect.itemType == itemType && (effect.names(EffectTarget::kAll) || effect.names(stageId));
  });
}

// `subSystem` plays no part here, nor in the other getters that go through
// `getConsumeFactorByItemType`.
ConsumeFactor ConsumeEffectCache::getTowerProduce(std::string_view itemType) const {
  return getConsumeFactorByItemType(ConsumeEffectType::kTowerProduce, itemType);
}

ConsumeFactor ConsumeEffectCache::getMythProduce(std::string_view itemType) const {
  return getConsumeFactorByItemType(ConsumeEffectType::kMyth, itemType);
}

ConsumeFactor ConsumeEffectCache::getZyvBattleRewardProduce(std::string_view itemType) const {
  return getConsumeFactorByItemType(ConsumeEffectType::kZyvBattleReward, itemType);
}

ConsumeFactor ConsumeEffectCache::getArenaScoreProduce(std::string_view itemType) const {
  return getConsumeFactorByItemType(ConsumeEffectType::kArenaProduce, itemType);
}

ConsumeFactor ConsumeEffectCache::getActivityConsume(std::string_view activityId) const {
  return getConsumeFactor(ConsumeEffectType::kActivity,
                          [&](const ConsumeAddEffect& effect) { return effect.names(activityId); });
}
