#pragma once

#include <array>
#include <cstdint>

class Value;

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

// What a fighter gains on each occasion: factor 1 + factor 2 * a + factor 3 * b. In data the occasions have names:
// {"second": 5, "injured": [0, 500]}. `a` is the card's cost in points, the share of health lost, the number of the
// dead or of the combo's actions, or 1 for the fighter's first unique skill. Otherwise it is 0, and `b` always is.
class RageRules {
 public:
  using Factors = std::array<double, 3>;

  const Factors& operator[](RageRule rule) const { return _factors[static_cast<int>(rule)]; }
  Factors& operator[](RageRule rule) { return _factors[static_cast<int>(rule)]; }
  friend bool operator==(const RageRules&, const RageRules&) = default;

  static RageRules fromValue(const Value& rules);
  Value toValue() const;

 private:
  std::array<Factors, static_cast<int>(RageRule::kCount)> _factors{};
};
