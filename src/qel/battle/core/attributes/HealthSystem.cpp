/*
 * Carries out damage and healing on fighters and tells the rest of the battle about it. The amount
 * of a hit is rounded to a whole number, set to 0 by immunity, lessened by the shields and then
 * taken from the health. After that come the record, the dispelling of buffs whose shields are
 * used up, the rage and the event, in this order. Reflection goes the same way, but without rage
 * and extra lives. The list of used extra lives links the hits of one skill run.
 */
#include "qel/battle/core/attributes/HealthSystem.h"

#include <algorithm>

#include "foundation/Floor.h"
#include "qel/battle/core/buffs/BuffSystem.h"
#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/logic/BattleContext.h"
#include "qel/battle/core/logic/BattleEventDispatcher.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/core/players/BattlePlayer.h"
#include "qel/battle/core/records/BattleStatist.h"

namespace {

int64_t whole(double value) { return static_cast<int64_t>(value); }

bool isImmune(const BattleFighter& unit) { return unit.getStatus().hasStatus(kBEDamageImmunity); }

// Lets the shields take their part of the damage, and returns the rest.
template <class Record>
double passShields(HealthComponent& health, double value, Record& hurt, HealthComponent::Sources& usedUp) {
  // Here the shield fields of the record keep their defaults, and the shields of a dead unit
  // aren't used.
  if (value <= 0 || health.getShield() <= 0 || health.isDying()) return value;
  HealthComponent::ShieldUse use = health.consumeShield(value);
  hurt.shldCost = whole(use.cost);
  // Read after the use, so it is what is left: 100 damage against shields of 30 costs 30, leaves 0
  // and passes on 70.
  hurt.shldVal = whole(health.getShield());
  usedUp = std::move(use.usedUp);
  return value - use.cost;
}

}  // namespace

HurtRecord HealthSystem::performHealthDamage(BattleFighter* actor, BattleFighter& target, const HealthDamage& damage,
                                             int workId) {
  HealthComponent& health = target.getHealth();
  double value = std::max(tolerantFloor(damage.val), 0.0);
  HurtRecord hurt;
  hurt.act = workId;
  // Set before the check for immunity, so that the record shows the full strength of a hit that
  // does nothing.
  hurt.raw = whole(value);
  hurt.crit = damage.crit;
  hurt.block = damage.block;
  if (isImmune(target)) {
    value = 0;
    hurt.immune = true;
  }
  hurt.reason = damage.reason;
  if (damage.reason.empty() && damage.ignoresShield) hurt.reason = "BREAK_SHIELD";

  HealthComponent::Sources usedUpShields;
  if (!damage.ignoresShield) value = passShields(health, value, hurt, usedUpShields);

  if (value > 0) {
    double lowerLimit = damage.lowerLimit;
    bool mayUseLife = false;
    // While an extra life is at hand, a hit that may kill is made to stop at 1 health. With 50
    // health and 80 damage, 49 are lost and the life is used up. Further hits of the same skill
    // run stop at 1 as well, but cost no second life.
    if (lowerLimit < 1 && hasConsumedExtraLife(target, workId)) {
      lowerLimit = 1;
    } else if (lowerLimit < 1 && health.getExtraLives() > 0) {
      lowerLimit = 1;
      mayUseLife = true;
    }
    const HealthComponent::Change change = health.applyDamage(value, lowerLimit);
    hurt.eft = whole(change.eft);
    // A hit that the limit didn't cut short costs no life.
    if (mayUseLife && change.limited) hurt.survived = consumeUnitExtraLife(target, workId);
    if (change.deadly) {
      hurt.deadly = true;
      if (target.willRevive(_context.constants.maxRevivalTimes))
        target.prepareForReviving();
      else
        hurt.final = isFinalHit(target);
    }
  }
  hurt.val = whole(health.getHp());

  if (_context.recorder) _context.recorder.record(target, hurt);
  // The buffs go only now, so whatever their end records comes after the hit.
  _context.buffSystem->dispelBuffs(target, usedUpShields, workId);
  // The rage depends on the health really lost as a share of the maximum: 100 of 400 gives 0.25. A
  // hit that the shields took whole gives none.
  if (hurt.eft > 0)
    _context.rageSystem->applyRageRuleOnTarget(target, RageRule::kFromDamage,
                                               static_cast<double>(hurt.eft) / health.getMaxHp(), 0, workId);
  // This also counts a kill whose target is going to revive.
  if (hurt.deadly && actor) _context.rageSystem->applyRageRuleOnTarget(*actor, RageRule::kKilling, 0, 0, workId);
  // The event points to the local record, so listeners mustn't keep the pointer.
  _context.eventCenter->dispatchEvent(BattleEvent::kEntityHurt,
                                      {.actor = actor, .target = &target, .workId = workId, .hurt = &hurt});
  return hurt;
}

CureRecord HealthSystem::performHealthRecovery(BattleFighter* actor, BattleFighter& target, double recovery, bool crit,
                                               int workId) {
  const double value = std::max(tolerantFloor(recovery), 0.0);
  CuredRecord cure;
  cure.act = workId;
  cure.raw = whole(value);
  cure.crit = crit;
  cure.eft = whole(target.getHealth().applyRecovery(value).eft);
  cure.val = whole(target.getHealth().getHp());
  // A dead unit or an amount of 0 leaves no record and no event. Healing at full health does, with
  // 0 as its effect.
  if (target.isDying() || value <= 0) return cure;
  if (_context.recorder) _context.recorder.record(target, cure);
  _context.eventCenter->dispatchEvent(BattleEvent::kEntityCure,
                                      {.actor = actor, .target = &target, .workId = workId, .cure = &cure});
  return cure;
}

void HealthSystem::performReflection(BattleFighter& actor, BattleFighter& target, double rawDamage, int workId) {
  const double share = target.getAttributes()[kAttrReflection];
  if (share <= 0) return;
  // At least 1 comes back: a share of 0.1 of 4 damage is 0.4, which is rounded down to 0 and
  // raised to 1.
  double value = std::max(tolerantFloor(rawDamage * share), 1.0);
  ReflectedRecord reflected;
  reflected.act = workId;
  reflected.raw = whole(value);
  reflected.trgt = target.getId();
  if (isImmune(actor)) {
    value = 0;
    reflected.immune = true;
  }
  HealthComponent::Sources usedUpShields;
  value = passShields(actor.getHealth(), value, reflected, usedUpShields);
  // A reflection never kills.
  reflected.eft = whole(actor.getHealth().applyDamage(value, 1).eft);
  reflected.val = whole(actor.getHealth().getHp());

  if (_context.recorder) _context.recorder.record(actor, reflected);
  _context.buffSystem->dispelBuffs(actor, usedUpShields, workId);
  // To listeners this is a hit by the reflecting unit on the actor, with just the amounts filled
  // in.
  HurtRecord hurt;
  hurt.raw = reflected.raw;
  hurt.eft = reflected.eft;
  hurt.val = reflected.val;
  _context.eventCenter->dispatchEvent(BattleEvent::kEntityHurt,
                                      {.actor = &target, .target = &actor, .workId = workId, .hurt = &hurt});
}

void HealthSystem::performAbsorption(BattleFighter& actor, BattleFighter& target, double rawDamage, int workId) {
  const double share = actor.getAttributes()[kAttrAbsorption];
  if (share <= 0 || actor.isDying()) return;
  const double value = std::max(tolerantFloor(rawDamage * share), 1.0);
  AbsorbRecord cure;
  cure.act = workId;
  cure.raw = whole(value);
  cure.eft = whole(actor.getHealth().applyRecovery(value).eft);
  cure.val = whole(actor.getHealth().getHp());
  if (_context.recorder) _context.recorder.record(actor, cure);
  _context.eventCenter->dispatchEvent(BattleEvent::kEntityCure,
                                      {.actor = &target, .target = &actor, .workId = workId, .cure = &cure});
}

void HealthSystem::dropItems(BattleFighter& unit) {
  if (unit.getData().accessories.empty()) return;
  const Value items = unit.calcDroppingItems();
  if (items.isNothing()) return;
  if (_context.recorder) _context.recorder.record(unit, DropRecord{items});
  _context.eventCenter->dispatchEvent(BattleEvent::kDropItems, {.target = &unit});
  // The spoils count for the player of the other side, not for the unit's owner.
  if (_context.statist)
    _context.statist->onGetSpoils(_context.coreBattleLogic->getPlayer(opposeBattleSide(unit.getSide())), items);
}

bool HealthSystem::hasConsumedExtraLife(const BattleFighter& unit, int workId) const {
  // Damage outside of a skill run isn't remembered, so each hit there that needs a life costs one
  // of its own.
  if (!workId) return false;
  return std::any_of(_deathless.begin(), _deathless.end(),
                     [&](const Deathless& d) { return d.unit == &unit && d.workId == workId; });
}

bool HealthSystem::consumeUnitExtraLife(BattleFighter& unit, int workId) {
  if (hasConsumedExtraLife(unit, workId)) return false;
  // Noted before the dispelling, so that damage which that may set off in the same run finds the
  // note.
  if (workId) _deathless.push_back({&unit, workId});
  const bool hadLife = unit.getHealth().getExtraLives() > 0;
  _context.buffSystem->dispelBuffs(unit, unit.getHealth().consumeExtraLife(), workId);
  return hadLife;
}

void HealthSystem::clearExtraLifeConsumingFlag(BattleFighter& unit, int workId) {
  // Goes backwards so that erasing doesn't shift items still to be checked.
  for (int i = _deathless.size(); i-- > 0;)
    if (_deathless[i].unit == &unit && _deathless[i].workId == workId) _deathless.erase(i);
}

// The target has already lost its health here and counts as dying itself. A side isn't beaten
// while a wave is to come or a unit is alive or reviving.
bool HealthSystem::isFinalHit(const BattleFighter& target) const {
  if (target.getOwner().hasMoreWaves()) return false;
  for (const BattleFighter& unit : Units(_context.field, _context.field.getUnits(target.getSide())))
    if (unit.isReviving() || !unit.isDying()) return false;
  return true;
}
