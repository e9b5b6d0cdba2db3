/*
 * Sorts a player's effects into caches as they are added and adds them up when asked. Special
 * effects are all kept in `_specialCache`; those for costs and for growth are also put into caches
 * of their own, which spares their readers the search by type.
 */
#include "qel/rules/effects/EffectManager.h"

#include <algorithm>

void EffectManager::addEffect(SpecialEffect effect) {
  if (effect.isOfType(EffectCacheType::kConsume)) _consumeCache.addEffect(ConsumeAddEffect::from(effect));
  if (effect.isOfType(EffectCacheType::kGrowFactorAttr)) _growthCache.push_back(effect);
  // The move must come last, because the lines above still read the effect.
  _specialCache.push_back(std::move(effect));
}

std::vector<SpecialEffect> EffectManager::getSpecialEffects(std::string_view effectType) const {
  std::vector<SpecialEffect> effects;
  for (const SpecialEffect& effect : _specialCache)
    if (effect.isOfType(effectType)) effects.push_back(effect);
  return effects;
}

int64_t EffectManager::getExtraExp(int64_t baseExp) const {
  // Uses `rate` alone: 10 experience with shares of 0.25 and 0.5 gives 17.5, rounded down to 17.
  ConsumeFactor factor;
  for (const SpecialEffect& effect : getSpecialEffects(EffectCacheType::kExtraExp)) factor.rate += effect.value;
  return factor.applyToReward(baseExp);
}

Value EffectManager::getEnergyInfo(std::string_view env) const {
  Value info = Value::map();
  for (const SpecialEffect& effect : getSpecialEffects(EffectCacheType::kEnergy)) {
    const Value& parameter = effect.getParameter();
    const std::string_view where = parameter["env"].text();
    // An effect that names no mode counts in every mode.
    if (!where.empty() && where != GameEnvType::kAll && where != env) continue;
    const std::string_view field = parameter.has("field") ? parameter["field"].text() : "base";
    // Effects for the same field add up, while a field that no effect touches is missing from the
    // result.
    info.set(field, info[field].asNumber() + effect.value);
  }
  return info;
}

double EffectManager::getGrowth(std::string_view heroId) const {
  double growth = 0;
  for (const SpecialEffect& effect : _growthCache)
    if (std::ranges::count(effect.getParameter()["target"].items(), heroId, &Value::text) > 0) growth += effect.value;
  return growth;
}
