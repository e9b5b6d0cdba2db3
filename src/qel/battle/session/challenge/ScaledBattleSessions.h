#pragma once

#include "qel/battle/session/RobotPlayerBuilder.h"
#include "qel/battle/session/StageBattleSession.h"

// A battle whose enemies are scaled so that those of the first wave together have the given strength.
class ScaledBattleSession : public StageBattleSession {
 protected:
  ScaledBattleSession(const Value& battle, const char* battleType, double strength);
  std::unique_ptr<RobotFighterBuilder> createRobotFighterBuilder() const override;

 private:
  double _combatPower;
};

// A battle of the Forge trials, whose enemies grow with the player's own combat power. `battle` is {`playerData`,
// `logicSeed`, `dataSeed`, `pointId` of "StageEquipPoint", `day`, `combat`}.
class EquipBattleSession : public ScaledBattleSession {
 public:
  explicit EquipBattleSession(const Value& battle);

  // Returns the strength to which the enemies are scaled: `combat` times the ratio of the "StageEquip_CombatPower"
  // bracket for that day. If several brackets have the day, the last one counts; if none has, it is `combat`.
  static double markCombatPower(std::string_view pointId, int64_t day, double combat);
};

// A battle of a special stage. `battle` is {`playerData`, `logicSeed`, `dataSeed`, `stageId` of "StageSp", `pointId` of
// "StageSpPoint"}.
class ResourceBattleSession : public ScaledBattleSession {
 public:
  explicit ResourceBattleSession(const Value& battle);
};

// A stage of a team battle. `battle` is {`playerData`, `logicSeed`, `dataSeed`, `rivalId` of "TeamBattleLibrary",
// `stage` from 1}.
class TeamBattleSession : public ScaledBattleSession {
 public:
  explicit TeamBattleSession(const Value& battle);
};
