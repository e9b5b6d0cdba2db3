#pragma once

#include "qel/rules/strength/Strength.h"
#include "qel/rules/strength/StrengthSource.h"

// Takes what one source of strength gives to one hero, or to the player and so to all heroes. Effects that the tables
// lack give nothing. But a skill that "BattleSkill" lacks keeps the hero's battles from beginning.
class Grant {
 public:
  // Adds a record of "SkillAttrEffect". An effect for "SELF" counts for the hero who has it, or for all heroes if the
  // player has it. An effect for any other target reaches that target, whoever has it.
  void addEffect(std::string_view effectId, int level = 1);
  // Adds a number that no table holds, such as `addAttribute({HeroAttributeType::kAttack, 120})`.
  void addAttribute(AttrEffect effect);
  // Adds a record of "SkillSpecialEffect". "ADDSKILL" {`skillId`} and "CHANGESKILL" {`from`, `to`} change the hero's
  // skills in battle. All others go to the player's `EffectManager`.
  void addSpecialEffect(std::string_view effectId, int level = 1);
  // Adds the `AttrEffect` and the `SpecialEffect` of a record of "Skill".
  void addSkillEffects(std::string_view skillId, int level = 1);

  // Adds a record of "BattleSkill". If the player has it, it counts for each of the player's fighters.
  void addPassiveSkill(std::string_view skillId, int level = 1);
  // Lets the hero fight with the skill `to` in place of `from`. Both are records of "BattleSkill".
  void changeSkill(std::string_view from, std::string_view to) { _gifts.changedSkills.emplace_back(from, to); }

  // The following methods are for a hero only.
  HeroCombatFormula::ExtraData& combatFactors() { return _gifts.combatFactors; }
  void raiseRarity(int rarity);
  // Lets the hero's attributes and combat count with this level and quality where they are better than the hero's own.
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

// Lets a source of strength give effects and skills to the player and to single heroes.
class Grants {
 public:
  Grants(Strength& strength, std::string_view sourceName) : _strength(strength), _sourceName(sourceName) {}

  // Returns the same grants under another source name, for a source that has one for each kind of its effects. The name
  // must be a constant, since the effects only refer to it.
  Grants named(std::string_view sourceName) const { return {_strength, sourceName}; }
  // The player's own heroes, sorted by id.
  const std::vector<HeroStrength>& getHeroes() const { return _strength._heroes; }

  Grant toPlayer() const;
  Grant to(const HeroStrength& hero) const;
  // Returns std::nullopt if the player doesn't own the hero.
  std::optional<Grant> toHero(std::string_view heroId) const;
  // Adds to the player's combat, and so to that of each of the player's whole teams, but to no hero's.
  void addPlayerCombat(int64_t combat) const { _strength._playerCombat += combat; }

 private:
  Strength& _strength;
  std::string_view _sourceName;
};
