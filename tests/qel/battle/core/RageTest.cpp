#include <gtest/gtest.h>

#include "qel/battle/core/attributes/RageComponent.h"

namespace {

struct RageCase {
  const char* name;
  RageRules::Factors rule;
  double a, growth, bonus;
  double expected;
};

class RageRuleTest : public testing::TestWithParam<RageCase> {};

TEST_P(RageRuleTest, GivesWhatTheRuleSays) {
  RageRules rules;
  rules[RageRule::kFromDamage] = GetParam().rule;
  RageComponent rage;
  rage.setup(0, 1000, GetParam().growth, rules);
  EXPECT_NEAR(rage.calcRuleGain(RageRule::kFromDamage, GetParam().a, 0, GetParam().bonus), GetParam().expected, 1e-9);
}

INSTANTIATE_TEST_SUITE_P(Battle, RageRuleTest,
                         testing::Values(RageCase{"FactorsAndBonus", {50, 100, 0}, 0.25, 1, 0.2, 90},
                                         RageCase{"LessThanOneIsNothing", {0.6, 0, 0}, 0, 1, 0, 0},
                                         RageCase{"AGainIsAtLeastOne", {1, 0, 0}, 0, 1, -0.9, 1},
                                         RageCase{"AGrownRateLosesTheLastPoint", {100, 0, 0}, 0, 1.15, 0, 114},
                                         RageCase{"NoGrowthNoGain", {100, 0, 0}, 0, 0, 0, 0}),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace

TEST(Rage, WhatIsOverTheMaximumIsDroppedAtTheFirstChange) {
  const RageRules rules;
  RageComponent rage;
  rage.setup(1200, 1000, 1, rules);
  EXPECT_TRUE(rage.isFull());
  const RageComponent::Change change = rage.applyDamage(300);
  EXPECT_EQ(change.eft, 300);
  EXPECT_EQ(change.val, 700);
  EXPECT_EQ(rage.applyRecovery(500).eft, 300);
}
