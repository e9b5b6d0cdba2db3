/*
 * Builds a player's heroes from the data, lets the sources fill their gifts and the shared
 * effects, and then answers questions about combat from that state. Measuring runs in one chain:
 * the standing chooses the base attributes, the effects that apply are added, and the formula
 * turns the sum into one number. The totals for teams, the best heroes and the ranking all rest on
 * `measure`, so a change there moves them all.
 */
#include "qel/rules/strength/Strength.h"

#include <algorithm>
#include <numeric>

#include "foundation/Floor.h"
#include "qel/rules/effects/PlaceTargets.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Grants.h"

Strength::Strength(Value player, std::string_view leftOut) : _player(std::move(player)) {
  const Value& owned = _player["develop"]["heroes"];
  // The heroes are sorted by id, so that sums are the same to the last bit in whatever order the data hold them.
  std::vector<const Value::Entry*> entries;
  for (const Value::Entry& entry : owned.entries()) entries.push_back(&entry);
  std::ranges::sort(entries, {}, &Value::Entry::key);
  _heroes.reserve(entries.size());
  for (const Value::Entry* entry : entries)
    if (const HeroPrototype* prototype = HeroPrototype::find(entry->key))
      _heroes.emplace_back(*prototype, entry->value);

  // All heroes must exist before the first source runs, because sources go through them and grant
  // to them by id.
  for (const StrengthSource* source : StrengthSources::getAll()) {
    Grants grants(*this, source->name);
    if (source->name != leftOut) source->grant(_player, grants);
  }
}

void Strength::addSkillEffects(std::string_view skillId, int level) {
  Grants(*this, AttrSystemName::kHeroSkill).toPlayer().addSkillEffects(skillId, level);
}

const HeroStrength* Strength::findHero(std::string_view heroId) const {
  // The binary search relies on the order by id that the constructor sets up. It finds the first
  // id that isn't smaller, so equality still has to be checked. The result points into `_heroes`
  // and is valid no longer than this object.
  const auto found = std::ranges::lower_bound(_heroes, heroId, std::less<>(), &HeroStrength::getId);
  return found != _heroes.end() && found->getId() == heroId ? &*found : nullptr;
}

HeroStanding Strength::getStanding(const HeroStrength& hero, const Placement& placement) const {
  // A standing in the placement replaces the hero's own, but can still be raised: with level 100
  // given and a benefit level of 120, the hero counts as 120 unless `isNeat` is set.
  const HeroStanding standing = placement.standing.value_or(hero.getOwnStanding());
  return placement.isNeat ? standing : hero.withBenefit(standing);
}

AttrFactor Strength::getAttrFactor(const HeroStrength& hero, const Placement& placement) const {
  const HeroPrototype& prototype = hero.getPrototype();
  const auto [level, star, quality] = getStanding(hero, placement);
  AttrFactor factor = prototype.getBaseFactor(level, star, quality, _effectManager.getGrowth(hero.getId()));
  const auto take = [&](const AttrEffect& effect) {
    if (effect.countsIn(placement.env)) factor.addElement(effect.kind, effect.elementType, effect.attrNum);
  };
  for (const AttrEffect& effect : hero.getAttrEffectCache()) take(effect);
  // The conditions are joined by "or", so an effect that reaches the hero in several ways is still
  // taken once.
  for (const AttrEffect& effect : _effectManager.getRangeAttrCache())
    if (effect.target == EffectTarget::kAll || prototype.isReachedBy(effect.target) ||
        reachesPlace(effect.target, placement.position, placement.teamType))
      take(effect);
  return factor;
}

HeroMeasure Strength::measure(const HeroStrength& hero, const Placement& placement) const {
  HeroMeasure result{.attributes = getAttrFactor(hero, placement).getValues()};
  // This is a copy, so the star and rarity set below don't alter the hero's gifts. The star
  // follows the placement, which lets a preview with more stars count them.
  HeroCombatFormula::ExtraData extra = hero.getGifts().combatFactors;
  extra.star = getStanding(hero, placement).star;
  extra.rarityFactor = HeroCombatFormula::getRarityFactor(hero.getRarity());
  result.combat = static_cast<int64_t>(tolerantFloor(HeroCombatFormula::getHeroCombat(result.attributes, extra)));
  return result;
}

// Members that the player doesn't own add nothing. If heroes of 500 and 300 stand in waves 1 and 2
// and the player's part is 50, wave 0 gives 850 and wave 1 gives 500. A team without any combat
// gives 0, not 50.
int64_t Strength::getTeamCombat(const Value& team, std::string_view teamType, std::string_view env, int wave) const {
  int64_t combat = 0;
  for (const TeamRules::Member& member : TeamRules::getMembers(team)) {
    const HeroStrength* hero = findHero(member.heroId);
    if (hero && (wave == 0 || member.wave == wave)) combat += measure(*hero, {env, member.position, teamType}).combat;
  }
  // A whole team also has the combat that the player has besides the heroes.
  return combat > 0 && wave == 0 ? combat + _playerCombat : combat;
}

int64_t Strength::getBestHeroesCombat() const {
  constexpr size_t kBest = 6;
  std::vector<int64_t> combats;
  for (const HeroStrength& hero : _heroes) combats.push_back(measure(hero, {.isNeat = true}).combat);
  std::ranges::sort(combats, std::greater<>());
  combats.resize(std::min(kBest, combats.size()));
  // The start value sets the type of the sum; a plain 0 would add up in `int`.
  return std::accumulate(combats.begin(), combats.end(), int64_t{0});
}

std::vector<std::string> Strength::getHeroIdsByCombat() const {
  std::vector<std::pair<int64_t, std::string>> ranked;
  // The negated combat lets one ascending sort put the strongest first and still order equals by
  // id: 900 for "b", 900 for "a" and 700 for "c" give a, b, c.
  for (const HeroStrength& hero : _heroes) ranked.emplace_back(-measure(hero).combat, hero.getId());
  std::ranges::sort(ranked);
  std::vector<std::string> ids;
  for (auto& [combat, id] : ranked) ids.push_back(std::move(id));
  return ids;
}
