/*
 * Collects attribute effects and merges those that belong together. Both forms of `add` pass each
 * effect to `addOne`, which scales it and finds its entry.
 */
#include "qel/rules/effects/AttrSum.h"

#include "qel/rules/strength/Grants.h"

AttrSum& AttrSum::add(std::string_view effectId, int level, double factor) {
  // The formula gives `Value` - `Grow` at level 0 rather than 0, hence the early return.
  if (level <= 0) return *this;
  std::vector<AttrEffect> effects;
  AttrEffectFormula::appendEffects(effects, effectId, level);
  for (const AttrEffect& effect : effects) addOne(effect, factor);
  return *this;
}

AttrSum& AttrSum::add(const AttrSum& other, double factor) {
  for (const AttrEffect& effect : other._effects) addOne(effect, factor);
  return *this;
}

// `effect` is a copy, so scaling leaves the source as it was. A merged entry keeps the
// `effectFromName` of the first effect.
void AttrSum::addOne(AttrEffect effect, double factor) {
  effect.attrNum *= factor;
  for (AttrEffect& own : _effects)
    if (own.kind == effect.kind && own.elementType == effect.elementType && own.target == effect.target &&
        own.effectEvn == effect.effectEvn) {
      own.attrNum += effect.attrNum;
      return;
    }
  _effects.push_back(effect);
}

// Adds up all elements, targets and modes of the attribute.
double AttrSum::get(std::string_view attrType) const {
  double sum = 0;
  for (const AttrEffect& effect : _effects)
    if (effect.attrType == attrType) sum += effect.attrNum;
  return sum;
}

void AttrSum::giveTo(Grant grant) const {
  for (const AttrEffect& effect : _effects) grant.addAttribute(effect);
}
