#pragma once

#include <optional>

#include "qel/rules/effects/EffectManager.h"
#include "qel/rules/strength/HeroStrength.h"

// The place and the circumstances in which a hero's strength is measured.
struct Placement {
  std::string_view env = GameEnvType::kNormal;
  // The hero's position in the team, or 0 for a hero in no team.
  int position = 0;
  std::string_view teamType;
  // A standing to count with in place of the hero's own, for previews and for modes that set a level.
  std::optional<HeroStanding> standing;
  // If true, the level and quality that a study group lends the hero don't count.
  bool isNeat = false;
};

struct HeroMeasure {
  int64_t combat = 0;
  AttrValues attributes;
};

// How strong a player's heroes are. This depends only on the player's data and the tables, so game and server agree.
// Making a `Strength` asks every `StrengthSource`; after a change of the data, make another.
//
//   const Strength strength(player.getData());
//   int64_t combat = strength.getTeamCombat(player["teamBook"]["2"], TeamType::kArena, GameEnvType::kArena);
class Strength {
 public:
  // `leftOut` is the name of a source that isn't asked.
  explicit Strength(Value player, std::string_view leftOut = {});
  // Adds the effects of a skill for all of the player's heroes.
  void addSkillEffects(std::string_view skillId, int level = 1);

  const Value& getData() const { return _player; }
  const EffectManager& getEffectManager() const { return _effectManager; }
  const HeroGifts& getCommonGifts() const { return _commonGifts; }
  // The player's heroes, sorted by id, without those that "HeroBase" lacks.
  const std::vector<HeroStrength>& getHeroes() const { return _heroes; }
  // Returns null if the player doesn't own the hero.
  const HeroStrength* findHero(std::string_view heroId) const;

  HeroStanding getStanding(const HeroStrength& hero, const Placement& placement) const;
  AttrFactor getAttrFactor(const HeroStrength& hero, const Placement& placement = {}) const;
  HeroMeasure measure(const HeroStrength& hero, const Placement& placement = {}) const;

  // Returns the combat of a team. With `wave` 0 it is that of all waves and the substitutes, and what the player has
  // besides the heroes; with another number (from 1) only that of the wave's heroes.
  int64_t getTeamCombat(const Value& team, std::string_view teamType, std::string_view env = GameEnvType::kNormal,
                        int wave = 0) const;
  // The part of the player's combat that comes from no hero. `getTeamCombat` counts it already.
  int64_t getPlayerCombat() const { return _playerCombat; }
  // Returns the combat of the six best heroes, each measured alone and without a study group.
  int64_t getBestHeroesCombat() const;
  // Returns the ids of all heroes, the strongest first. Positions in a team don't count. Of equal heroes the smaller id
  // comes first.
  std::vector<std::string> getHeroIdsByCombat() const;

 private:
  friend class Grants;

  Value _player;
  std::vector<HeroStrength> _heroes;
  EffectManager _effectManager;
  HeroGifts _commonGifts;
  int64_t _playerCombat = 0;
};
