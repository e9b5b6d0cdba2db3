#pragma once

#include "foundation/Callback.h"
#include "qel/battle/session/BattleConfig.h"

// Makes fighters from their records: those of players, as the game server sends them, and those of enemies.
class PlayerFighterBuilder {
 public:
  struct RageBase {
    enum Pattern { kNone, kCover, kAdd } pattern = kNone;
    double value = 0;
  };
  // What the kind of battle changes on every fighter of the player.
  struct FighterConfig {
    RageBase rageBase, rageBaseForCandidates;
    std::optional<RageRules> rageRules;  // replaces the fighters' own rules
  };
  static FighterConfig generateFighterConfig(const BattleConfig& battleConfig);

  PlayerFighterBuilder() = default;
  explicit PlayerFighterBuilder(FighterConfig config) : _config(std::move(config)) {}
  virtual ~PlayerFighterBuilder() = default;

  // Sets a filter for the fighters' cards. Cards for which it returns false are left out.
  void setSkillCardFilter(Callback<bool(const SkillData&)> filter) { _skillCardFilter = std::move(filter); }
  // Leaves out the cards whose cost is listed in `cardsExcept`, the stage's column "CardsExcept". Replaces the filter.
  void exceptCards(const Value& cardsExcept);

  // `wave` counts from 1, and is 0 for a substitute. Throws if the record lacks a field that every fighter needs.
  virtual FighterData buildFighterData(const Value& record, const BattleConfig& battleConfig, int wave) const;

 private:
  SkillsData buildFighterSkills(const Value& record, const BattleConfig& battleConfig) const;
  void adjustFighterData(FighterData& fighter, const Value& record, int wave) const;

  FighterConfig _config;
  Callback<bool(const SkillData&)> _skillCardFilter;
};

// Strengthens a player's fighters by `extraAdd`, and further if the player's combat power lies above the recommended
// one.
class PvpPlayerFighterBuilder : public PlayerFighterBuilder {
 public:
  struct CombatData {
    double playerCombat = 0;
    Value recommendCombat;    // a number, or a list with one for each wave
    Value combatCoefficient;  // [factor, highest bonus], or a list with one such pair for each wave
    double extraAdd = 0;
  };

  PvpPlayerFighterBuilder(FighterConfig config, CombatData combat)
      : PlayerFighterBuilder(std::move(config)), _combat(std::move(combat)) {}

  FighterData buildFighterData(const Value& record, const BattleConfig& battleConfig, int wave) const override;

 private:
  double calcBonus(int wave) const;

  CombatData _combat;
};
