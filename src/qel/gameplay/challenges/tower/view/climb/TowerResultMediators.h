#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

// The popups after a won and a lost fight in the tower. Opened with {`content`: the battle's report, `data`: the answer
// to the end request, `difficulty`}. They add stars, scores and health to the report.

class TowerWinMediator : public BattleResultMediator {
  BattleReport makeContent(const Value& data) override;
};

class TowerLoseMediator : public BattleResultMediator {
  BattleReport makeContent(const Value& data) override;
};
