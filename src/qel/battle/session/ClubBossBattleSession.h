#pragma once

#include "qel/battle/session/StageBattleSession.h"

// A team against its club's boss, who begins with the health that the others have left him.
class ClubBossBattleSession : public StageBattleSession {
 public:
  struct BossInfo {
    int64_t bossHpMax = 0, bossHp = 0;
    // His attack is so much higher.
    double counterFactor = 0;
    // A record of "ClubStagePoint".
    std::string stageId;
  };
  ClubBossBattleSession(BossInfo boss, Value playerData, uint64_t logicSeed, uint64_t dataSeed);
  // As the server hands it out: {`playerData`, `logicSeed`, `dataSeed`, `bossHpMax`, `bossHp`, `counterFactor`}.
  ClubBossBattleSession(const std::string& pointId, const Value& battle);

 protected:
  std::unique_ptr<RobotFighterBuilder> createRobotFighterBuilder() const override;

 private:
  BossInfo _boss;
};
