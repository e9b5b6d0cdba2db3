#pragma once

#include "engine/nodes/Actions.h"
#include "qel/gameplay/shared/battle/BattleResultMediator.h"

// The standing after a course; it goes on by itself.
class ArenaCourseResultMediator : public BattleResultMediator {
 protected:
  void showContent() override {
    BattleResultMediator::showContent();
    getView()->runAction(act::sequence({act::delay(3), act::call(whileAlive([this] { close(); }))}));
  }
};
