#pragma once

#include "qel/battle/core/attributes/AttributeNumber.h"
#include "qel/battle/core/attributes/RageRules.h"
#include "qel/battle/core/basics/StateVisitor.h"

// A fighter's rage; at the maximum it may fire its unique skill.
class RageComponent {
 public:
  struct Change {
    double raw = 0, eft = 0, val = 0;  // asked for, really changed, rage now
  };

  void setup(double rp, double maxRp, double growthRate, const RageRules& rules);

  double getRp() const { return _rp < _maxRp ? _rp : _maxRp; }
  double getMaxRp() const { return _maxRp; }
  bool isFull() const { return _rp >= _maxRp; }
  double getRpRatio() const { return isFull() ? 1 : _rp / _maxRp; }
  void setRp(double rp) { _rp = rp < 0 ? 0 : rp; }
  AttributeNumber& getGrowthRate() { return _growthRate; }

  // Nothing for a negative amount.
  Change applyDamage(double amount);
  Change applyRecovery(double amount);
  // What a rule gives for a and b, grown and with the fighter's bonus; 0 when it has no such rule.
  double calcRuleGain(RageRule rule, double a, double b, double recoveryBonus);

  void visitState(StateVisitor& visit) const {
    visit("rp", _rp);
    visit("maxRp", _maxRp);
  }

 private:
  double _rp = 0, _maxRp = 1000;
  AttributeNumber _growthRate{1};
  const RageRules* _rules = nullptr;
};
