/*
 * Offers changes of rage by a rule, for one unit or for a side, and by a given number of points.
 */
#pragma once

#include "qel/battle/core/attributes/RageComponent.h"
#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/logic/BattleSubSystem.h"

class BattleFighter;

// Changes the rage of units, and records the changes.
class RageSystem : public BattleSubSystem {
 public:
  using BattleSubSystem::BattleSubSystem;

  void applyRageRuleOnTarget(BattleFighter& unit, RageRule rule, double a = 0, double b = 0, int workId = 0);
  // Goes through `applyRageRuleOnTarget` for each unit, with 0 as `b` and as the id of the skill
  // run.
  void applyRageRuleOnSide(Side side, RageRule rule, double a = 0);
  void performRecovery(BattleFighter& unit, double points, int workId);
  void performDamage(BattleFighter& unit, double points, int workId);

 private:
  void record(BattleFighter& unit, const RageComponent::Change& change, int workId);
};
