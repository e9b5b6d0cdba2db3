#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class ClubBossSystem;

// What a fight did to the boss: {`serverData`, `pointId`}. Closing it leads to the boss's screen, with the club's new
// state.
class ClubBossResultMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;

 private:
  void leadOn(const std::string& pointId);

  Inject<ClubBossSystem> _system{this};
};
