/*
 * Fights at a point of a secret stage, with the armies of a table of their own. The caller's
 * `point` sets how the enemies are strengthened and lends its `challengeTime` to the summary.
 */
#include "qel/battle/session/challenge/SecretBattleSession.h"

#include "database/DataReader.h"
#include "qel/battle/session/challenge/ChallengePoint.h"
#include "qel/battle/session/challenge/SecretStageRobotFighterBuilder.h"

// The base class gets a battle whose `point` holds columns of the record instead. The caller's
// point is kept separately, because the fighter builder and the summary need fields that those
// columns don't include.
SecretBattleSession::SecretBattleSession(const Value& battle)
    : StageBattleSession(ChallengePoint::addTo(
          battle, DataReader::requireRecordById("StageStarPoint", battle["point"]["pointId"].text()))),
      _point(battle["point"]) {
  _battleType = "SecretStage";
  _armySource = "StageStarArmy";
}

std::unique_ptr<RobotFighterBuilder> SecretBattleSession::createRobotFighterBuilder() const {
  return std::make_unique<SecretStageRobotFighterBuilder>(_point["combat"], _point["attrFactor"], _point["condition"]);
}

Value SecretBattleSession::generateResultSummary() {
  Value summary = StageBattleSession::generateResultSummary();
  if (_isRecorded) summary.set("records", dumpRecords());
  return summary.set("challengeTime", _point["challengeTime"]);
}
