#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class ClubBossSystem;

// What a fight did to the boss: {`serverData`, `pointId`}. Closing it brings the boss's screen up to date.
class ClubBossResultMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;
  virtual void leadOn(const std::string& pointId);

  Inject<ClubBossSystem> _system{this};
};

// The same over the battle scene, which it leaves.
class ClubBossBattleWinMediator : public ClubBossResultMediator {
 protected:
  void leadOn(const std::string& pointId) override;
};
