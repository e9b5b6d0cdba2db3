#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

// Both take {`data`: the end request's answer, `difficulty`}, and add to the report that comes with it.

class TowerWinMediator : public BattleResultMediator {
  BattleReport makeContent(const Value& data) override;
};

class TowerLoseMediator : public BattleResultMediator {
  BattleReport makeContent(const Value& data) override;
};
