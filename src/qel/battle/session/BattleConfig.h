#pragma once

#include <optional>
#include <string>

#include "qel/battle/core/BattleSetup.h"

inline constexpr int kBFCapacity6 = 6;

// What a stage's own record says about its battle.
struct BattleStageInfo {
  int fieldCapacity = kBFCapacity6;      // places on each side
  Value resultJudgeRules;                // the stage's "VictoryConditions"
  Value environments = {};               // ids of "StageEnvironment"
  std::optional<double> timeLimit = {};  // seconds; without a value, the battle kind's limit holds
  double recommendCombat = 0;            // combat power; 0 for the battle kind's value
};

// The rules for one kind of battle (a record of the table "BattleConfig"), together with what the stage says.
class BattleConfig {
 public:
  // Throws if the table has no such record.
  explicit BattleConfig(const std::string& recordId, BattleStageInfo stage = {});
  // Returns how many places a side has by a record of "BattleMatrix"; 6 if the record or its field is missing.
  static int readFieldCapacity(const std::string& matrixId);

  const Value& getBaseConfig() const { return _record; }
  // Returns "Preemptive" for battles in real time. Any other mode is turn-based.
  std::string getBattleMode() const;
  bool isRealTime() const { return getBattleMode() == "Preemptive"; }
  // Returns the time limit in seconds; 0 for none.
  double getTimeLimitation() const { return _stage.timeLimit.value_or(_record["TimeLimit"].asNumber()); }
  int getFieldCapacity() const { return _stage.fieldCapacity; }
  int getFightersCapacity(Side role) const;
  bool isForceRefreshEnabled() const { return _record["ForceRefresh"].isOn(); }
  std::optional<double> getRecommendCombat() const;
  bool isRivalEnergyVisible() const { return _record["IsEnemyBar"].isOn(); }

  // Returns the side's energy settings. The player's `energyInfo` {`base`, `speedRate`} raises them.
  EnergyFactor calcEnergyInfo(Side role, const Value& energyInfo) const;
  int getComboCD() const { return _record["ComboCD"].asInt32(); }
  std::array<double, 4> getComboBonus() const;
  // Makes the combo rules for a list of "SkillComboEffect" ids, or for the whole table if `rules` is "ALL". Ids without
  // a record are left out.
  std::vector<ComboEffectRule> buildComboRules(const Value& rules) const;
  struct SpawnCD {
    int first, next;  // ms, or turns in turn-based battles
  };
  SpawnCD getSpawnCD() const;
  // Returns what the battle needs to know of a skill {`id`, `level`}. Throws if "BattleSkill" has no such record.
  SkillData buildSkillData(const Value& reference) const;

  // Returns a setup that has everything but the two players.
  BattleSetup makeSetup(uint64_t logicSeed) const;

 private:
  Value _record;
  BattleStageInfo _stage;
};
