#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutEnemy.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutWaves.h"

// Sends the enemies in the older way: one list of groups, over and over, on any lanes. The boss runs relative to the
// ground, and so drifts towards the hero while the ground is fast.
class BreakoutEnemyFactory : public BreakoutWaves {
 public:
  // `point` is a row of "MiniBreakPoint" with an `ArmyList`.
  BreakoutEnemyFactory(Node* mainNode, const Value& point)
      : BreakoutWaves(mainNode, point["BossId"].asText(), point["ArmyList"]) {}

  void start() override {
    BreakoutWaves::start();
    getBoss()->setMoveSpeed(Breakout::kBossSpeed, getDelegate().getBgSpeed());
    sendGroup();
  }

 protected:
  Ref<BreakoutEnemy> makeActor(const std::string& id, kBreakoutRoad road) override {
    return make<BreakoutEnemy>(_mainNode.get(), id, road);
  }
  void sendGroup() override {
    sendEnemies(getGroup(), {1, 1, 1});
    advance();
  }
  double chooseWait(const Value& delay) const override { return (delay.isList() ? delay[0] : delay).asNumber(); }

  void update(float seconds) override {
    if (getBoss()) getBoss()->updateSpeed(Breakout::kBossSpeed, getDelegate().getBgSpeed());
    BreakoutWaves::update(seconds);
    if (_isStopped && getEnemyList().empty()) getDelegate().moveToCenter();
  }
};
