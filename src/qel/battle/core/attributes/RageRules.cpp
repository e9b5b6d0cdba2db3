/*
 * Converts rage rules between plain data, where each has a name, and their factors.
 */
#include "qel/battle/core/attributes/RageRules.h"

#include <string_view>

#include "foundation/Value.h"

namespace {

// In the order of `RageRule`, whose values are the indices here. The assertion checks only the
// count.
constexpr std::string_view kRuleNames[] = {
    "second",      "afterSkill", "afterUniqueSkill", "injured",  "killing",
    "hurtInSkill", "friendDead", "enemyDead",        "comboEnd", "enemyComboEnd",
};
static_assert(std::size(kRuleNames) == static_cast<size_t>(RageRule::kCount));

}  // namespace

RageRules RageRules::fromValue(const Value& value) {
  RageRules rules;
  for (size_t i = 0; i < std::size(kRuleNames); ++i) {
    const Value& rule = value[kRuleNames[i]];
    // A plain number is the fixed part: 5 becomes {5, 0, 0} and is written back as [5, 0, 0].
    if (rule.isNumber()) rules._factors[i][0] = rule.asNumber();
    for (size_t k = 0; k < 3; ++k)
      if (rule.isList()) rules._factors[i][k] = rule[k].asNumber();
  }
  return rules;
}

Value RageRules::toValue() const {
  Value rules = Value::map();
  // Rules with only zeros are left out, and reading gives them zeros again.
  for (size_t i = 0; i < std::size(kRuleNames); ++i)
    if (_factors[i] != Factors{})
      rules.set(kRuleNames[i], Value::list({_factors[i][0], _factors[i][1], _factors[i][2]}));
  return rules;
}
