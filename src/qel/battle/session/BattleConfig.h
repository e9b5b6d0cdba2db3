#pragma once

#include <optional>
#include <string>

#include "qel/battle/core/BattleSetup.h"

inline constexpr int kBFCapacity6 = 6;

// What a stage itself says about its battle.
struct BattleStageInfo {
  int fieldCapacity = kBFCapacity6;      // places a side
  Value resultJudgeRules;                // its "VictoryConditions"
  Value environments = {};               // ids of "StageEnvironment"
  std::optional<double> timeLimit = {};  // seconds, in place of the battle kind's
  double recommendCombat = 0;            // 0: none
};

// How battles of one kind go: a record of the table "BattleConfig" for one stage.
class BattleConfig {
 public:
  // Throws when the table has no such record.
  explicit BattleConfig(const std::string& recordId, BattleStageInfo stage = {});
  // The places of a "BattleMatrix" record; six when the record or its field is missing.
  static int readFieldCapacity(const std::string& matrixId);

  const Value& getBaseConfig() const { return _record; }
  // "Preemptive": in real time. Anything else is turn-based.
  std::string getBattleMode() const;
  bool isRealTime() const { return getBattleMode() == "Preemptive"; }
  // Seconds; 0: none.
  double getTimeLimitation() const { return _stage.timeLimit.value_or(_record["TimeLimit"].asNumber()); }
  int getFieldCapacity() const { return _stage.fieldCapacity; }
  int getFightersCapacity(Side role) const;
  bool isForceRefreshEnabled() const { return _record["ForceRefresh"].isOn(); }
  std::optional<double> getRecommendCombat() const;
  bool isRivalEnergyVisible() const { return _record["IsEnemyBar"].isOn(); }

  // The settings of the side, grown by the player's `energyInfo`.
  EnergyFactor calcEnergyInfo(Side role, const Value& energyInfo) const;
  int getComboCD() const { return _record["ComboCD"].asInt32(); }
  std::array<double, 4> getComboBonus() const;
  // From a list of "SkillComboEffect" ids, or "ALL".
  std::vector<ComboEffectRule> buildComboRules(const Value& rules) const;
  struct SpawnCD {
    int first, next;  // ms, or turns in turn-based battles
  };
  SpawnCD getSpawnCD() const;
  // What the battle needs to know of a skill {id, level}. Throws when "BattleSkill" has no such record.
  SkillData buildSkillData(const Value& reference) const;

  // All that isn't a player's: mode, constants, judge rules, environments.
  BattleSetup makeSetup(uint64_t logicSeed) const;

 private:
  Value _record;
  BattleStageInfo _stage;
};
