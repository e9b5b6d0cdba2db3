#pragma once

#include "qel/battle/session/RobotPlayerBuilder.h"
#include "qel/battle/session/StageBattleSession.h"

// A point of "StageStarPoint". Its strength comes with the battle: `point` {`pointId`, `challengeTime`, `combat`,
// `attrFactor`, `condition`}.
class SecretBattleSession : public StageBattleSession {
 public:
  explicit SecretBattleSession(const Value& battle);

 protected:
  std::unique_ptr<RobotFighterBuilder> createRobotFighterBuilder() const override;
  Value generateResultSummary() override;

 private:
  Value _point;
};
