#pragma once

#include <string>
#include <utility>

#include "engine/nodes/Node.h"
#include "foundation/Lots.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutEnemy.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutWaves.h"

// Sends the enemies in the newer way: a first list of groups once, then a second one in a loop. Lanes are drawn by
// weight, waits at random.
class NewBreakoutEnemyFactory : public BreakoutWaves {
 public:
  NewBreakoutEnemyFactory(Node* mainNode, const Breakout& point)
      : BreakoutWaves(mainNode, point.getBossId(), point.getArmyFirst()), _armyLoop(point.getArmyLoop()) {
    _waitMs = point.getStartDelay();
  }

  // Begins the loop anew. Does nothing during the first list.
  void changeEnemyArmy() {
    if (!_isInFirstList) _armyIndex = _groupIndex = 0;
  }

  void removeEnemy(BreakoutEnemy* enemy) override {
    const Ref<BreakoutEnemy> keep(enemy);
    BreakoutWaves::removeEnemy(enemy);
    enemy->dispose();
  }

 protected:
  Ref<BreakoutEnemy> makeActor(const std::string& id, kBreakoutRoad road) override {
    return make<NewBreakoutEnemy>(_mainNode.get(), id, road);
  }

  void sendGroup() override {
    if (std::exchange(_isSpeedChangeDue, false)) getDelegate().changeRoleSpeed();
    const Value& weights = getGroup()["column"];
    sendEnemies(getGroup(), {weights[0].asInt(), weights[1].asInt(), weights[2].asInt()});
    if (!advance() || !std::exchange(_isInFirstList, false)) return;
    _armyList = _armyLoop;
    _isSpeedChangeDue = true;
  }

  double chooseWait(const Value& delay) const override {
    return (delay.isList() ? Lots::pick(delay.items()) : delay).asNumber();
  }

 private:
  Value _armyLoop;
  bool _isInFirstList = true, _isSpeedChangeDue = false;
};
