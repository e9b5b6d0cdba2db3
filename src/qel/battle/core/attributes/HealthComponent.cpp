/*
 * Holds a fighter's health, shields and extra lives, and reports what each change did. The three
 * don't touch each other: applyDamage ignores shields and lives, so callers must use those up
 * themselves. Shields and lives are lists of shares by source, and _shield and _extraLives are
 * running totals that must match them.
 */
#include "qel/battle/core/attributes/HealthComponent.h"

#include <algorithm>

void HealthComponent::setMaxHp(double maxHp) {
  const double raised = maxHp - _maxHp;
  _maxHp = maxHp;
  // A raised maximum must not bring a dying fighter back. Otherwise 80 of 100 becomes 100 of 120,
  // and a cut to 60 leaves 60.
  if (isDying()) return;
  if (raised > 0) _hp += raised;
  _hp = std::min(_hp, _maxHp);
}

HealthComponent::Change HealthComponent::applyDamage(double value, double lowerLimit) {
  Change change;
  if (isDying() || value <= 0) return change;
  // Capped at the current health, so that a higher limit can't heal. With 50 health, 80 damage and
  // a limit of 10, 10 are left, `eft` is 40 and `limited` is true.
  const double least = std::min(std::max(lowerLimit, 0.0), _hp);
  const double left = std::max(_hp - value, least);
  change.limited = _hp - value < least;
  change.eft = _hp - left;
  _hp = left;
  change.deadly = isDying();
  return change;
}

HealthComponent::Change HealthComponent::applyRecovery(double value) {
  Change change;
  if (isDying() || value <= 0) return change;
  change.eft = std::min(value, std::max(_maxHp - _hp, 0.0));
  _hp += change.eft;
  return change;
}

double HealthComponent::addShield(BuffObject& source, double value, double limit) {
  // The limit applies to the shields of all sources together: with 70 there and a limit of 100, 50
  // becomes 30. Zero or less means no limit.
  if (limit > 0) value = std::min(value, std::max(limit - _shield, 0.0));
  _shields.push_back({&source, value});
  _shield += value;
  return value;
}

void HealthComponent::removeShield(BuffObject& source) {
  // Runs backwards because erase shifts the later shares, and a source may have several.
  for (int i = _shields.size(); i-- > 0;) {
    if (_shields[i].source != &source) continue;
    _shield -= _shields[i].left;
    _shields.erase(i);
  }
}

HealthComponent::ShieldUse HealthComponent::consumeShield(double value) {
  ShieldUse use;
  // The oldest shield pays first. Empty shares stay until removeShield, but are passed over, so a
  // share is reported as used up only once.
  for (Share& shield : _shields) {
    if (value <= 0) break;
    const double taken = std::min(shield.left, value);
    if (taken <= 0) continue;
    shield.left -= taken;
    _shield -= taken;
    use.cost += taken;
    value -= taken;
    if (shield.left <= 0) use.usedUp.push_back(shield.source);
  }
  return use;
}

void HealthComponent::addExtraLives(BuffObject& source, int lives) {
  _lives.push_back({&source, static_cast<double>(lives)});
  _extraLives += lives;
}

void HealthComponent::removeExtraLives(BuffObject& source) {
  for (int i = _lives.size(); i-- > 0;) {
    if (_lives[i].source != &source) continue;
    _extraLives -= static_cast<int>(_lives[i].left);
    _lives.erase(i);
  }
}

HealthComponent::Sources HealthComponent::consumeExtraLife() {
  Sources sources;
  if (_extraLives == 0) return sources;
  --_extraLives;
  for (Share& share : _lives) {
    if (share.left <= 0) continue;
    --share.left;
    break;
  }
  // Sources are named only when the last life is gone, and then all of them, including those whose
  // own lives ran out earlier.
  if (_extraLives == 0)
    for (const Share& share : _lives) sources.push_back(share.source);
  return sources;
}
