#pragma once

#include "qel/rules/strength/Strength.h"
#include "qel/rules/strength/StrengthSource.h"

// A source's hand, held out to one hero or to the player. Ids that the tables lack give nothing.
class Grant {
 public:
  // A record of "SkillAttrEffect". What is for "SELF" stays with the hero, and from the player reaches everybody; any
  // other target is reached whoever has the effect.
  void addEffect(std::string_view effectId, int level = 1);
  // A number that no table holds: `addAttribute({HeroAttributeType::kAttack, 120})`.
  void addAttribute(AttrEffect effect);
  // A record of "SkillSpecialEffect". "ADDSKILL" {`skillId`} and "CHANGESKILL" {`from`, `to`} change what he fights
  // with; all others go to the player's EffectManager.
  void addSpecialEffect(std::string_view effectId, int level = 1);
  // The `AttrEffect` and `SpecialEffect` of a record of "Skill".
  void addSkillEffects(std::string_view skillId, int level = 1);

  // A record of "BattleSkill"; from the player it is for each of his fighters.
  void addPassiveSkill(std::string_view skillId, int level = 1);
  // He fights with the second record of "BattleSkill" in place of the first.
  void changeSkill(std::string_view from, std::string_view to) { _gifts.changedSkills.emplace_back(from, to); }

  // These are for a hero only.
  HeroCombatFormula::ExtraData& combatFactors() { return _gifts.combatFactors; }
  void raiseRarity(int rarity);
  // In attributes and combat he counts with these where they are better than his own.
  void benefit(int level, int quality);

 private:
  friend class Grants;
  Grant(HeroGifts& gifts, EffectManager& effectManager, std::string_view sourceName, bool isToPlayer)
      : _gifts(gifts), _effectManager(effectManager), _sourceName(sourceName), _isToPlayer(isToPlayer) {}
  void handOnFrom(size_t first);

  HeroGifts& _gifts;
  EffectManager& _effectManager;
  std::string_view _sourceName;
  bool _isToPlayer;
};

// What a source is given to hand out its strength with.
class Grants {
 public:
  Grants(Strength& strength, std::string_view sourceName) : _strength(strength), _sourceName(sourceName) {}

  // For a source with effects under several names.
  Grants named(std::string_view sourceName) const { return {_strength, sourceName}; }
  // The owned ones, by id.
  const std::vector<HeroStrength>& getHeroes() const { return _strength._heroes; }

  Grant toPlayer() const;
  Grant to(const HeroStrength& hero) const;
  // Nothing for a hero that the player doesn't own.
  std::optional<Grant> toHero(std::string_view heroId) const;
  // Counts in the player's combat, and in that of no hero or team.
  void addPlayerCombat(int64_t combat) const { _strength._playerCombat += combat; }

 private:
  Strength& _strength;
  std::string_view _sourceName;
};
