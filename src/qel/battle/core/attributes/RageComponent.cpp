/*
 * Applies changes of rage and works out the gain by a rule. `setup` has to come before
 * `calcRuleGain`, and the rules must outlive the component, which keeps only a pointer to them.
 */
#include "qel/battle/core/attributes/RageComponent.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/Floor.h"

void RageComponent::setup(double rp, double maxRp, double growthRate, const RageRules& rules) {
  if (maxRp < 0) throw std::invalid_argument("Maximum rage point mustn't be negative!");
  _maxRp = maxRp;
  setRp(rp);
  _growthRate.setBase(growthRate);
  _rules = &rules;
}

RageComponent::Change RageComponent::applyDamage(double amount) {
  if (amount < 0) return {};
  const double before = getRp();
  setRp(before - amount);
  return {amount, before - getRp(), getRp()};
}

RageComponent::Change RageComponent::applyRecovery(double amount) {
  if (amount < 0) return {};
  const double before = getRp();
  // The stored rage may pass the maximum, but `getRp` caps it: 950 + 100 with a maximum of 1000
  // gives an `eft` of 50.
  setRp(before + amount);
  return {amount, getRp() - before, getRp()};
}

double RageComponent::calcRuleGain(RageRule rule, double a, double b, double recoveryBonus) {
  const RageRules::Factors& factors = (*_rules)[rule];
  const double raw = factors[0] + factors[1] * a + factors[2] * b;
  if (raw <= 0) return 0;
  // Factors of [0, 500] and a loss of 0.2 give 100. A growth rate of 1.5 makes it 150, and a bonus
  // of 0.5 then 225.
  const double increase = tolerantFloor(raw * _growthRate.value());
  return increase <= 0 ? 0 : std::max(1.0, increase * (1 + recoveryBonus));
}
