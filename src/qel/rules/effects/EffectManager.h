#pragma once

#include "qel/rules/effects/ConsumeEffectCache.h"

// Values of a special effect's `EffectType`. `EffectManager` reads "Consume", "Energy", "ExtraExp" and "GROWTH_FACTOR";
// an effect with another one of these does nothing here. Further values are read by `Grant` and by single features.
namespace EffectCacheType {
inline constexpr std::string_view kSingleAttribute = "SingleAttribute", kRangeAttribute = "RangeAttribute",
                                  kConsume = "Consume", kEnergy = "Energy", kDrawCard = "DrawCard", kPower = "Power",
                                  kShop = "Shop", kExtraExp = "ExtraExp", kGrowFactorAttr = "GROWTH_FACTOR";
}  // namespace EffectCacheType

// Collects those of a player's effects that aren't for a single hero: attribute effects for several heroes, and special
// effects.
class EffectManager {
 public:
  void addEffect(const AttrEffect& effect) { _rangeAttrCache.push_back(effect); }
  void addEffect(SpecialEffect effect);

  const std::vector<AttrEffect>& getRangeAttrCache() const { return _rangeAttrCache; }
  const ConsumeEffectCache& getConsumeCache() const { return _consumeCache; }
  std::vector<SpecialEffect> getSpecialEffects(std::string_view effectType) const;

  // Returns the experience that an item gives. Each "ExtraExp" effect adds its value as a share.
  int64_t getExtraExp(int64_t baseExp) const;
  // Returns the "Energy" effects that count in the mode `env`, in the form that battles take: {`base` in thousandths,
  // `speedRate`}. The `Parameter` of an effect may name its `field` and its `env`.
  Value getEnergyInfo(std::string_view env) const;
  // Returns the share by which the hero gains more with each level: the sum of the "GROWTH_FACTOR" effects whose
  // `target` lists the hero.
  double getGrowth(std::string_view heroId) const;

 private:
  std::vector<AttrEffect> _rangeAttrCache;
  ConsumeEffectCache _consumeCache;
  std::vector<SpecialEffect> _growthCache, _specialCache;
};
