#pragma once

#include "qel/rules/effects/ConsumeEffectCache.h"

// What the `EffectType` of a special effect may say, beside words that one feature reads for itself.
namespace EffectCacheType {
inline constexpr std::string_view kSingleAttribute = "SingleAttribute", kRangeAttribute = "RangeAttribute",
                                  kConsume = "Consume", kEnergy = "Energy", kDrawCard = "DrawCard", kPower = "Power",
                                  kShop = "Shop", kExtraExp = "ExtraExp", kGrowFactorAttr = "GROWTH_FACTOR";
}  // namespace EffectCacheType

// The effects that a player has for more than one hero, whichever source or hero they come from.
class EffectManager {
 public:
  void addEffect(const AttrEffect& effect) { _rangeAttrCache.push_back(effect); }
  void addEffect(SpecialEffect effect);

  const std::vector<AttrEffect>& getRangeAttrCache() const { return _rangeAttrCache; }
  const ConsumeEffectCache& getConsumeCache() const { return _consumeCache; }
  std::vector<SpecialEffect> getSpecialEffects(std::string_view effectType) const;

  // What an exp item gives: each "ExtraExp" effect adds its value as a share.
  int64_t getExtraExp(int64_t baseExp) const;
  // The "Energy" effects that count there, as battles take them: {`base` in thousandths, `speedRate`}. The effect's
  // `Parameter` may name the `field` and the `env`.
  Value getEnergyInfo(std::string_view env) const;
  // The share by which a hero gains more with each level: the "GROWTH_FACTOR" effects whose `target` lists him.
  double getGrowth(std::string_view heroId) const;

 private:
  std::vector<AttrEffect> _rangeAttrCache;
  ConsumeEffectCache _consumeCache;
  std::vector<SpecialEffect> _growthCache, _specialCache;
};
