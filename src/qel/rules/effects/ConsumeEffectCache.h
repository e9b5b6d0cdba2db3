#pragma once

#include <string>

#include "qel/rules/effects/Effects.h"

// The costs and rewards that effects may change. Nothing asks for ACTIVITY, EQUIP_LEVEL_COST, HERO_EXP_PRODUCE and MYTH
// so far, so an effect with one of them does nothing. HERO_BUYEXP_COST counts for all heroes, whatever `subSystem`
// says.
namespace ConsumeEffectType {
inline constexpr std::string_view kActivity = "ACTIVITY", kArenaProduce = "ARENA_SCORE_PRODUCE",
                                  kArtifactPoint = "ARTI_COST", kBuyGoldMaker = "GOLD_MAKER",
                                  kBuyStamina = "BUY_STAMINA", kClubReopenCost = "DRAVOK",
                                  kEquipLeveCost = "EQUIP_LEVEL_COST", kHeroBuyExpItemCost = "HERO_BUYEXP_COST",
                                  kHeroLevelCost = "HERO_EXP_PRODUCE", kHeroQualityCost = "HERO_QUALITY_COST",
                                  kHeroRefineCost = "REFINE", kHeroSkillCost = "HERO_SKILL_COST",
                                  kHeroStarCost = "HERO_STAR_COST", kZyvBattleReward = "ZYV_BATTLEREWARD",
                                  kMyth = "MYTH", kStageProduce = "STAGE_PRODUCE",
                                  kTowerProduce = "TOWER_CHEST_PRODUCE";
}  // namespace ConsumeEffectType

// The change of a cost or reward by effects: `custom` is added to the amount, then `rate` as a share.
struct ConsumeFactor {
  double custom = 0, rate = 0;

  // Costs are rounded up, rewards down; neither falls below 0.
  int64_t applyToCost(int64_t amount) const;
  int64_t applyToReward(int64_t amount) const;
};

// A special effect of the type "Consume". Its `Parameter` is {`consumeType`, `itemType`, `subSystem`, `isRate`}. If
// `isRate` is set, the effect's value is a rate, otherwise an amount.
struct ConsumeAddEffect {
  std::string consumeType, itemType;
  // The hero flags, stage ids or activity ids for which the effect counts, or "ALL".
  Value subSystem;
  double value = 0, rate = 0;

  static ConsumeAddEffect from(const SpecialEffect& effect);
  bool names(std::string_view target) const;
};

// All changes of costs and rewards that a player has. The methods throw if they are asked for an unknown type.
class ConsumeEffectCache {
 public:
  // Ignores an effect of an unknown type.
  void addEffect(ConsumeAddEffect effect);
  const std::vector<ConsumeAddEffect>& getEffectList() const { return _effects; }

  using Filter = Callback<bool(const ConsumeAddEffect&)>;
  ConsumeFactor getConsumeFactor(std::string_view consumeType, const Filter& filter = {}) const;
  ConsumeFactor getConsumeFactorByItemType(std::string_view consumeType, std::string_view itemType) const;
  // Only for the types that can be limited to heroes with certain flags.
  ConsumeFactor getHeroGrowUpConsume(std::string_view consumeType, std::string_view heroId,
                                     std::string_view itemType) const;
  ConsumeFactor getStageProduce(std::string_view stageId, std::string_view itemType) const;
  ConsumeFactor getTowerProduce(std::string_view itemType) const;
  ConsumeFactor getMythProduce(std::string_view itemType) const;
  ConsumeFactor getZyvBattleRewardProduce(std::string_view itemType) const;
  ConsumeFactor getArenaScoreProduce(std::string_view itemType) const;
  // Counts the activity's effects whatever item they name.
  ConsumeFactor getActivityConsume(std::string_view activityId) const;

 private:
  std::vector<ConsumeAddEffect> _effects;
};
