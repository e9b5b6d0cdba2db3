#pragma once

#include "qel/battle/session/RobotPlayerBuilder.h"
#include "qel/battle/session/StageBattleSession.h"

// A battle of a secret stage, at a point of "StageStarPoint". `battle` is {`playerData`, `logicSeed`, `dataSeed`,
// `point`}, where `point` says how strong the enemies are: {`pointId`, `challengeTime`, `combat`, `attrFactor`,
// `condition`}.
class SecretBattleSession : public StageBattleSession {
 public:
  explicit SecretBattleSession(const Value& battle);

 protected:
  std::unique_ptr<RobotFighterBuilder> createRobotFighterBuilder() const override;
  Value generateResultSummary() override;

 private:
  Value _point;
};
