#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

// The popups after a fight in the tower. Their data is a report with {`data`: the answer to the end request,
// `difficulty`}, to which they add lines.

class TowerWinMediator : public BattleResultMediator {
  BattleReport makeContent(const Value& data) override;
};

class TowerLoseMediator : public BattleResultMediator {
  BattleReport makeContent(const Value& data) override;
};
