/*
 * Takes an amount of rage from a rule or from the caller, has the unit's `RageComponent` apply it
 * and records the outcome.
 */
#include "qel/battle/core/attributes/RageSystem.h"

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/field/Units.h"
#include "qel/battle/core/logic/BattleContext.h"

void RageSystem::applyRageRuleOnTarget(BattleFighter& unit, RageRule rule, double a, double b, int workId) {
  const double gain = unit.getRage().calcRuleGain(rule, a, b, unit.getAttributes()[kAttrRprecvrate]);
  // A unit without the rule gains 0 and gets no record.
  if (gain > 0) record(unit, unit.getRage().applyRecovery(gain), workId);
}

void RageSystem::applyRageRuleOnSide(Side side, RageRule rule, double a) {
  for (BattleFighter& unit : Units(_context.field, _context.field.getUnits(side))) applyRageRuleOnTarget(unit, rule, a);
}

void RageSystem::performRecovery(BattleFighter& unit, double points, int workId) {
  // Unlike a rule, this takes the points as they are, without growth rate or bonus. 0 points are
  // still recorded, negative ones do nothing.
  if (points >= 0) record(unit, unit.getRage().applyRecovery(points), workId);
}

void RageSystem::performDamage(BattleFighter& unit, double points, int workId) {
  if (points >= 0) record(unit, unit.getRage().applyDamage(points), workId);
}

void RageSystem::record(BattleFighter& unit, const RageComponent::Change& change, int workId) {
  if (_context.recorder) _context.recorder.record(unit, SynRpRecord{workId, change.raw, change.eft, change.val});
}
