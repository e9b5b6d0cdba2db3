#pragma once

#include "qel/battle/session/StageBattleSession.h"

// A player's team against the boss of their club. The boss begins with the health that earlier fights have left.
class ClubBossBattleSession : public StageBattleSession {
 public:
  struct BossInfo {
    int64_t bossHpMax = 0, bossHp = 0;
    // What is added to the boss's attack, as a share of it: 0.2 makes it 20 % higher.
    double counterFactor = 0;
    // The id of a record of "ClubStagePoint".
    std::string stageId;
  };
  ClubBossBattleSession(BossInfo boss, Value playerData, uint64_t logicSeed, uint64_t dataSeed);
  // `battle` is what the server sends: {`playerData`, `logicSeed`, `dataSeed`, `bossHpMax`, `bossHp`, `counterFactor`}.
  ClubBossBattleSession(const std::string& pointId, const Value& battle);

 protected:
  std::unique_ptr<RobotFighterBuilder> createRobotFighterBuilder() const override;

 private:
  BossInfo _boss;
};
