#include <gtest/gtest.h>

#include "qel/battle/core/attributes/AttributeNumber.h"

namespace {

constexpr auto kRaise = AttributeNumber::kRaise;
constexpr auto kLower = AttributeNumber::kLower;

struct NumberCase {
  const char* name;
  double base;
  void (*change)(AttributeNumber& number);
  double expected;
};

class AttributeNumberTest : public testing::TestWithParam<NumberCase> {};

TEST_P(AttributeNumberTest, GivesTheValueOfTheRules) {
  AttributeNumber number(GetParam().base);
  number.value();
  GetParam().change(number);
  EXPECT_EQ(number.value(), GetParam().expected);
}

INSTANTIATE_TEST_SUITE_P(Battle, AttributeNumberTest,
                         testing::Values(NumberCase{"IsRoundedToTwentyBits", 0.1,
                                                    [](AttributeNumber& n) { n.add(kRaise, 0.2); }, 314573 / 1048576.0},
                                         NumberCase{"RoundsBelowZeroTheSameWay", -0.3, [](AttributeNumber&) {},
                                                    -314573 / 1048576.0},
                                         NumberCase{"BuffsOfOneItemAddUp", 1,
                                                    [](AttributeNumber& n) {
                                                      n.add(kRaise, 0.25);
                                                      n.add(kRaise, 0.5);
                                                      n.add(kLower, 0.125);
                                                    },
                                                    1.625},
                                         NumberCase{"OfSeveralItemsTheLargestCounts", 1,
                                                    [](AttributeNumber& n) {
                                                      n.add(kRaise, 0.25);
                                                      n.add(kRaise, {"+b"}, 0.5);
                                                    },
                                                    1.5},
                                         NumberCase{"AStrongestItemKeepsTheLargestNumber", 0,
                                                    [](AttributeNumber& n) {
                                                      n.add(kRaise, {"?s"}, 2);
                                                      n.add(kRaise, {"?s"}, 3);
                                                      n.add(kRaise, {"?s"}, 3);
                                                      n.remove(kRaise, {"?s"}, 3);
                                                    },
                                                    3},
                                         NumberCase{"AnItemInsideAnItem", 0,
                                                    [](AttributeNumber& n) {
                                                      n.add(kRaise, {"+a", "+x"}, 1);
                                                      n.add(kRaise, {"+a", "+y"}, 2);
                                                      n.add(kRaise, 4);
                                                    },
                                                    7},
                                         NumberCase{"AnItemBelowZeroIsThrownAway", 1,
                                                    [](AttributeNumber& n) {
                                                      n.remove(kRaise, 0.5);
                                                      n.value();
                                                      n.add(kRaise, 0.5);
                                                    },
                                                    1.5},
                                         NumberCase{"ALimitCapsItsItemAtOnce", 1,
                                                    [](AttributeNumber& n) {
                                                      n.add(kRaise, 0.5);
                                                      n.value();
                                                      n.addUpperLimit(kRaise, {"+a"}, 0.25);
                                                    },
                                                    1.25},
                                         NumberCase{"ALimitAddedTwiceHoldsUntilBothAreGone", 1,
                                                    [](AttributeNumber& n) {
                                                      n.add(kRaise, 0.5);
                                                      n.addUpperLimit(kRaise, {"+a"}, 0.25);
                                                      n.addUpperLimit(kRaise, {"+a"}, 0.25);
                                                      n.removeUpperLimit(kRaise, {"+a"}, 0.25);
                                                    },
                                                    1.25},
                                         NumberCase{"ClearingLeavesTheBase", 2,
                                                    [](AttributeNumber& n) {
                                                      n.add(kRaise, 1);
                                                      n.add(kLower, {"+b"}, 1);
                                                      n.clearBuffItems();
                                                    },
                                                    2}),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
