#pragma once

#include <optional>

#include "qel/rules/effects/EffectManager.h"
#include "qel/rules/strength/HeroStrength.h"

// Where, and as what, a hero is measured.
struct Placement {
  std::string_view env = GameEnvType::kNormal;
  // 0: in no team.
  int position = 0;
  std::string_view teamType;
  // As if he had come that far: for previews, and modes that set a level.
  std::optional<HeroStanding> standing;
  // Without what a study group lends him.
  bool isNeat = false;
};

struct HeroMeasure {
  int64_t combat = 0;
  AttrValues attributes;
};

// How strong a player's heroes are: a function of his data and the tables alone, so game and server agree. Making one
// asks every `StrengthSource`; after a change of the data, make another.
//
//   const Strength strength(player.getData());
//   int64_t combat = strength.getTeamCombat(player["teamBook"]["2"], TeamType::kArena, GameEnvType::kArena);
class Strength {
 public:
  // `leftOut` is the name of a source that isn't asked.
  explicit Strength(Value player, std::string_view leftOut = {});
  // From now on the player also has the effects of this skill.
  void addSkillEffects(std::string_view skillId, int level = 1);

  const Value& getData() const { return _player; }
  const EffectManager& getEffectManager() const { return _effectManager; }
  const HeroGifts& getCommonGifts() const { return _commonGifts; }
  // By id; those that "HeroBase" lacks are left out.
  const std::vector<HeroStrength>& getHeroes() const { return _heroes; }
  // Null for one that he doesn't own.
  const HeroStrength* findHero(std::string_view heroId) const;

  HeroStanding getStanding(const HeroStrength& hero, const Placement& placement) const;
  AttrFactor getAttrFactor(const HeroStrength& hero, const Placement& placement = {}) const;
  HeroMeasure measure(const HeroStrength& hero, const Placement& placement = {}) const;

  // Of all waves and the substitutes, or of one wave (from 1).
  int64_t getTeamCombat(const Value& team, std::string_view teamType, std::string_view env = GameEnvType::kNormal,
                        int wave = 0) const;
  // What the player's combat has beyond that of his main team.
  int64_t getPlayerCombat() const { return _playerCombat; }
  // Of the six best, each on his own.
  int64_t getBestHeroesCombat() const;
  // The strongest first, whatever their places; of equals the smaller id.
  std::vector<std::string> getHeroIdsByCombat() const;

 private:
  friend class Grants;

  Value _player;
  std::vector<HeroStrength> _heroes;
  EffectManager _effectManager;
  HeroGifts _commonGifts;
  int64_t _playerCombat = 0;
};
