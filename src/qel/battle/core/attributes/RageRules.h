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

// What a fighter gains on each occasion: factor 1 + factor 2 * a + factor 3 * b. The occasion gives a and b, such as
// the share of health lost. In data the occasions have names: {"second": 5, "injured": [0, 500]}.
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
