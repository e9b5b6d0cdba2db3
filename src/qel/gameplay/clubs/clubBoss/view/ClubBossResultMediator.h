#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class ClubBossSystem;

// Shows what a fight has done to the boss. Opens with {`serverData`, `pointId`}. When it is closed, the boss's screen
// shows the club's new data.
class ClubBossResultMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;

 private:
  void leadOn(const std::string& pointId);

  Inject<ClubBossSystem> _system{this};
};
