#include "qel/battle/core/buffs/BuffEffect.h"

#include "foundation/Floor.h"

namespace {

BuffEffect numeric(AttributeNumber::Direction direction, Attribute attribute, double value, double limit, Name item) {
  BuffEffect effect;
  effect.kind = attribute == kNoAttribute ? BuffEffect::kMark : BuffEffect::kNumeric;
  effect.attribute = attribute;
  // An `AttributeNumber` drops items that are below 0. So raising by a negative value is lowering by a positive one.
  effect.direction = value < 0 ? static_cast<AttributeNumber::Direction>(!direction) : direction;
  effect.amount = value < 0 ? -value : value;
  effect.limit = limit;
  effect.name = item;
  return effect;
}

BuffEffect withAmount(BuffEffect::Kind kind, double value, double limit = 0) {
  BuffEffect effect;
  effect.kind = kind;
  effect.amount = value;
  effect.limit = limit;
  return effect;
}

BuffEffect periodic(BuffEffect::Kind kind, Name status, HealthShare value, Period period) {
  BuffEffect effect = statusEffect(status);
  effect.kind = kind;
  effect.amount = value;
  effect.interval = period.interval;
  effect.start = period.start;
  effect.ignoresShield = period.ignoresShield;
  return effect;
}

}  // namespace

BuffEffect BuffEffect::withEffectCallback(EffectCallback callback) const {
  BuffEffect effect = *this;
  effect.onEffect = callback;
  return effect;
}

BuffEffect BuffEffect::withCancelCallback(CancelCallback callback) const {
  BuffEffect effect = *this;
  effect.onCancel = callback;
  return effect;
}

BuffEffect raises(Attribute attribute, double value, double limit, Name item) {
  return numeric(AttributeNumber::kRaise, attribute, value, limit, item);
}
BuffEffect lowers(Attribute attribute, double value, double limit, Name item) {
  return numeric(AttributeNumber::kLower, attribute, value, limit, item);
}
BuffEffect markEffect() { return {}; }

BuffEffect statusEffect(Name status) {
  BuffEffect effect;
  effect.kind = status.empty() ? BuffEffect::kMark : BuffEffect::kStatus;
  effect.name = status;
  return effect;
}
BuffEffect daze() { return statusEffect(kBEDazed); }
BuffEffect numb() { return statusEffect(kBENumbed); }
BuffEffect silence() { return statusEffect(kBESilent); }
BuffEffect damageImmunity() { return statusEffect(kBEDamageImmunity); }

BuffEffect freeze(HealthShare damage) {
  BuffEffect effect = statusEffect(kBEFrozen);
  effect.kind = BuffEffect::kFreeze;
  effect.amount = damage;
  return effect;
}

BuffEffect sealCard() {
  BuffEffect effect = statusEffect(kBECardSealed);
  effect.kind = BuffEffect::kSealCard;
  return effect;
}

BuffEffect shieldEffect(double value, double upperLimit) {
  return withAmount(BuffEffect::kShield, tolerantFloor(value), tolerantFloor(upperLimit));
}
BuffEffect neverDie(int lives) { return withAmount(BuffEffect::kNeverDie, lives); }
BuffEffect revivalEffect(double hp, double hpRatio) {
  BuffEffect effect = withAmount(BuffEffect::kRevival, hp);
  effect.amount.maxHp = hpRatio;
  return effect;
}
BuffEffect resizeEffect(double value) { return withAmount(BuffEffect::kResize, value); }

BuffEffect immuneEffect(BuffFilter buffs) {
  BuffEffect effect;
  if (buffs.isEmpty()) return effect;
  effect.kind = BuffEffect::kImmunity;
  effect.filter = buffs;
  return effect;
}

BuffEffect offsetEnergySpeedRate(double value) { return withAmount(BuffEffect::kEnergySpeedRate, value); }
BuffEffect offsetEnergyGrowthRate(double value) { return withAmount(BuffEffect::kEnergyGrowthRate, value); }

BuffEffect periodHPDamage(Name status, HealthShare value, Period period) {
  return periodic(BuffEffect::kPeriodHPDamage, status, value, period);
}
BuffEffect periodHPRecover(Name status, HealthShare value, Period period) {
  return periodic(BuffEffect::kPeriodHPRecover, status, value, period);
}
BuffEffect periodRPDamage(Name status, HealthShare value, Period period) {
  return periodic(BuffEffect::kPeriodRPDamage, status, value, period);
}
BuffEffect periodRPRecover(Name status, HealthShare value, Period period) {
  return periodic(BuffEffect::kPeriodRPRecover, status, value, period);
}

BuffEffect updateFunction(BuffEffect::UpdateFunction function, Period period) {
  BuffEffect effect = periodic(BuffEffect::kUpdateFunction, {}, 0, period);
  effect.onUpdate = function;
  return effect;
}
