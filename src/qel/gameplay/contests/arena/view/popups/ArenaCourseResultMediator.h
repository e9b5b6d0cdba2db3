#pragma once

#include "engine/nodes/Actions.h"
#include "qel/gameplay/shared/battle/BattleResultMediator.h"

// Shows the standing after one battle of a match. It closes by itself, and the match goes on.
class ArenaCourseResultMediator : public BattleResultMediator {
 protected:
  void showContent() override {
    BattleResultMediator::showContent();
    getView()->runAction(act::sequence({act::delay(3), act::call(whileAlive([this] { close(); }))}));
  }
};
