#pragma once

#include <map>
#include <string>
#include <vector>

#include "qel/battle/core/AttributeNumber.h"

// The occasions on which fighters gain rage.
enum class RageRule : uint8_t {
  kGenPerSecond,
  kAfterSkill,
  kAfterUniqueSkill,
  kFromDamage,
  kKilling,
  kHurtInSkill,
  kFriendDied,
  kEnemyDied,
  kComboEnd,
  kEnemyComboEnd,
  kCount,
};

// A fighter's rage; at the maximum it may fire its unique skill.
class RageComponent {
 public:
  struct Change {
    double raw = 0, eft = 0, val = 0;  // asked for, really changed, rage now
  };

  void setup(double rp, double maxRp, double growthRate, const std::map<std::string, std::vector<double>>& rules);

  double getRp() const { return _rp < _maxRp ? _rp : _maxRp; }
  double getMaxRp() const { return _maxRp; }
  bool isFull() const { return _rp >= _maxRp; }
  double getRpRatio() const { return isFull() ? 1 : _rp / _maxRp; }
  void setRp(double rp) { _rp = rp < 0 ? 0 : rp; }
  AttributeNumber& getGrowthRate() { return _growthRate; }

  // Nothing for a negative amount.
  Change applyDamage(double amount);
  Change applyRecovery(double amount);
  // What the rule gives for a and b: (factor 1 + factor 2 * a + factor 3 * b), grown and with the
  // fighter's bonus; 0 when it has no such rule.
  double calcRuleGain(RageRule rule, double a, double b, double recoveryBonus);
  bool hasRule(RageRule rule) const { return _rules[static_cast<int>(rule)].count > 0; }

  template <class Self, class Visitor>
  static void visitState(Self& self, Visitor&& visit) {
    visit("rp", self._rp);
    visit("maxRp", self._maxRp);
  }

 private:
  struct Factors {
    int count = 0;
    double factor[3] = {0, 0, 0};
  };
  double _rp = 0, _maxRp = 1000;
  AttributeNumber _growthRate{1};
  Factors _rules[static_cast<int>(RageRule::kCount)];
};
