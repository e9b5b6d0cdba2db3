#pragma once

#include "foundation/Callback.h"
#include "qel/battle/session/BattleConfig.h"

// Makes the fighters of a player from the records that the game server sends.
class PlayerFighterBuilder {
 public:
  struct RageBase {
    enum Pattern { kNone, kCover, kAdd } pattern = kNone;
    double value = 0;
  };
  // What the kind of battle changes on every fighter.
  struct FighterConfig {
    RageBase rageBase, rageBaseForCandidates;
    std::optional<RageRules> rageRules;  // in place of the fighters' own
  };
  static FighterConfig generateFighterConfig(const BattleConfig& battleConfig);

  PlayerFighterBuilder() = default;
  explicit PlayerFighterBuilder(FighterConfig config) : _config(std::move(config)) {}
  virtual ~PlayerFighterBuilder() = default;

  // True keeps the card.
  void setSkillCardFilter(Callback<bool(const SkillData&)> filter) { _skillCardFilter = std::move(filter); }
  // Rejects the cards whose costs stand in the stage's "CardsExcept".
  void exceptCards(const Value& cardsExcept);

  // Wave 0: a substitute. Throws when the record lacks what every fighter has.
  virtual FighterData buildFighterData(const Value& record, const BattleConfig& battleConfig, int wave) const;

 private:
  SkillsData buildFighterSkills(const Value& record, const BattleConfig& battleConfig) const;
  void adjustFighterData(FighterData& fighter, const Value& record, int wave) const;

  FighterConfig _config;
  Callback<bool(const SkillData&)> _skillCardFilter;
};

// Strengthens the fighters of a player whose combat power lies above what is recommended.
class PvpPlayerFighterBuilder : public PlayerFighterBuilder {
 public:
  struct CombatData {
    double playerCombat = 0;
    Value recommendCombat;    // a number, or a list by wave
    Value combatCoefficient;  // [factor, cap], or a list of them by wave
    double extraAdd = 0;
  };

  PvpPlayerFighterBuilder(FighterConfig config, CombatData combat)
      : PlayerFighterBuilder(std::move(config)), _combat(std::move(combat)) {}

  FighterData buildFighterData(const Value& record, const BattleConfig& battleConfig, int wave) const override;

 private:
  double calcBonus(int wave) const;

  CombatData _combat;
};
