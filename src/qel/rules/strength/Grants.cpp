/*
 * Sorts what a source of strength gives into the gifts of a hero, the player's common gifts or the
 * shared `EffectManager`. `Grants` chooses the receiver, and the `Grant` it returns writes
 * straight into that receiver's data.
 */
#include "qel/rules/strength/Grants.h"

#include <algorithm>

#include "qel/rules/heroes/SkillRules.h"

void Grant::addEffect(std::string_view effectId, int level) {
  // Remembers where the new effects begin, so that `handOnFrom` leaves those of earlier sources
  // alone.
  const size_t first = _gifts.effects.size();
  AttrEffectFormula::appendEffects(_gifts.effects, effectId, level);
  handOnFrom(first);
}

void Grant::addAttribute(AttrEffect effect) {
  _gifts.effects.push_back(effect.resolve());
  handOnFrom(_gifts.effects.size() - 1);
}

// Writes the source's name into the new effects, and hands those that aren't for the hero to the `EffectManager`.
void Grant::handOnFrom(size_t first) {
  std::vector<AttrEffect>& effects = _gifts.effects;
  size_t kept = first;
  for (size_t i = first; i < effects.size(); ++i) {
    AttrEffect& effect = effects[i];
    // Effects of no kind are dropped, since `kept` doesn't move on.
    if (effect.kind == AttrKinds::kNone) continue;
    effect.effectFromName = _sourceName;
    // Must come before the next check: the player's own effects thus become effects for all and go
    // to the `EffectManager`, and none stays in the common gifts.
    if (_isToPlayer && effect.target == EffectTarget::kSelf) effect.target = EffectTarget::kAll;
    if (effect.target == EffectTarget::kSelf)
      effects[kept++] = effect;
    else
      _effectManager.addEffect(effect);
  }
  // Cuts off what was handed on. If the second of three new effects is for others, the third moves
  // into its place and two remain.
  effects.resize(kept);
}

void Grant::addSpecialEffect(std::string_view effectId, int level) {
  std::optional<SpecialEffect> effect = SpecialEffectFormula::createEffect(effectId, level);
  if (!effect) return;
  effect->effectFromName = _sourceName;
  const Value& parameter = effect->getParameter();
  if (effect->isOfType("ADDSKILL"))
    addPassiveSkill(parameter["skillId"].text(), level);
  else if (effect->isOfType("CHANGESKILL"))
    changeSkill(parameter["from"].text(), parameter["to"].text());
  else
    _effectManager.addEffect(std::move(*effect));
}

void Grant::addSkillEffects(std::string_view skillId, int level) {
  const Value& skill = SkillRules::getConfig(skillId);
  for (const Value& id : skill["AttrEffect"].items()) addEffect(id.text(), level);
  for (const Value& id : skill["SpecialEffect"].items()) addSpecialEffect(id.text(), level);
}

void Grant::addPassiveSkill(std::string_view skillId, int level) {
  _gifts.passiveSkills.push_back({std::string(skillId), level});
}

void Grant::raiseRarity(int rarity) { _gifts.leastRarity = std::max(_gifts.leastRarity, rarity); }

void Grant::benefit(int level, int quality) {
  // Level and quality are raised separately: (100, 5) and then (80, 7) give 100 and 7, in either
  // order.
  _gifts.benefitLevel = std::max(_gifts.benefitLevel, level);
  _gifts.benefitQuality = std::max(_gifts.benefitQuality, quality);
}

Grant Grants::toPlayer() const { return {_strength._commonGifts, _strength._effectManager, _sourceName, true}; }

Grant Grants::to(const HeroStrength& hero) const {
  // Finds the hero's index from the address, so `hero` must be an element of `_heroes` itself, not
  // a copy.
  HeroStrength& own = _strength._heroes.at(static_cast<size_t>(&hero - _strength._heroes.data()));
  return {own._gifts, _strength._effectManager, _sourceName, false};
}

std::optional<Grant> Grants::toHero(std::string_view heroId) const {
  const HeroStrength* hero = _strength.findHero(heroId);
  return hero ? std::optional(to(*hero)) : std::nullopt;
}
