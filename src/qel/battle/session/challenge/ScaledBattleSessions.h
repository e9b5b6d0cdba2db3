#pragma once

#include "qel/battle/session/RobotPlayerBuilder.h"
#include "qel/battle/session/StageBattleSession.h"

// A battle whose enemies share a strength between them.
class ScaledBattleSession : public StageBattleSession {
 protected:
  ScaledBattleSession(const Value& battle, const char* battleType, double strength);
  std::unique_ptr<RobotFighterBuilder> createRobotFighterBuilder() const override;

 private:
  double _combatPower;
};

// {`pointId` of "StageEquipPoint", `day`, `combat`}: the enemies follow the player's own combat.
class EquipBattleSession : public ScaledBattleSession {
 public:
  explicit EquipBattleSession(const Value& battle);

  // Of all enemies together. The last bracket of "StageEquip_CombatPower" that holds the day counts.
  static double markCombatPower(std::string_view pointId, int64_t day, double combat);
};

// {`stageId` of "StageSp", `pointId` of "StageSpPoint"}
class ResourceBattleSession : public ScaledBattleSession {
 public:
  explicit ResourceBattleSession(const Value& battle);
};

// {`rivalId` of "TeamBattleLibrary", `stage` from 1}
class TeamBattleSession : public ScaledBattleSession {
 public:
  explicit TeamBattleSession(const Value& battle);
};
