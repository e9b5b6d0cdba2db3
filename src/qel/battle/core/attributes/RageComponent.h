#pragma once

#include "qel/battle/core/attributes/AttributeNumber.h"
#include "qel/battle/core/attributes/RageRules.h"
#include "qel/battle/core/basics/StateVisitor.h"

// A fighter's rage. At the maximum, the fighter can use the unique skill.
class RageComponent {
 public:
  struct Change {
    double raw = 0, eft = 0, val = 0;  // the amount asked for, the real change, the rage now
  };

  void setup(double rp, double maxRp, double growthRate, const RageRules& rules);

  double getRp() const { return _rp < _maxRp ? _rp : _maxRp; }
  double getMaxRp() const { return _maxRp; }
  bool isFull() const { return _rp >= _maxRp; }
  double getRpRatio() const { return isFull() ? 1 : _rp / _maxRp; }
  void setRp(double rp) { _rp = rp < 0 ? 0 : rp; }
  AttributeNumber& getGrowthRate() { return _growthRate; }

  // Lower the rage (`applyDamage`) or raise it (`applyRecovery`). A negative amount changes nothing.
  Change applyDamage(double amount);
  Change applyRecovery(double amount);
  // Returns the rage that the fighter gains by a rule. `RageRules` says what `a` and `b` are. The growth rate and the
  // bonus are counted in. 0 if the fighter has no such rule.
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
