/*
 * Checks two small languages: conditions, which are compiled once and then evaluated against a map
 * of names, and patterns, which are looked for in a text. Each has a table of cases that one
 * parameterized test runs through, while errors of compilation are checked apart because they need
 * the message.
 */
#include <gtest/gtest.h>

#include "foundation/Expression.h"
#include "foundation/TextPattern.h"

struct ConditionCase {
  // Ends up in the test's name, so it may hold only letters, digits and underscores and must
  // differ from the other cases.
  const char* name;
  const char* text;
  bool passes;
};

class ConditionTest : public testing::TestWithParam<ConditionCase> {};

TEST_P(ConditionTest, Passes) {
  Value names =
      Value::map({{"rp", 600}, {"driver", "rage"}, {"zero", 0}, {"half", Value::Function([](const Value& arguments) {
                                                                   return arguments[0].asNumber() / 2;
                                                                 })}});
  Expression expression = compileExpression(GetParam().text);
  ASSERT_TRUE(expression);
  EXPECT_EQ(expression.passes(names), GetParam().passes);
}

// With rp at 600, the first case reads as (false and false) or true; brackets around the `or` turn
// it into false and true. half(half(rp)) is 150, just above 149.5. A zero passes, unlike in C++. A
// missing name fails every comparison, even both `< 1` and `>= 1`, and calling it doesn't throw.
// "notable" and "order" must not be split into `not` and `or`; as missing names they are nothing,
// so both negations hold.
INSTANTIATE_TEST_SUITE_P(
    Expression, ConditionTest,
    testing::Values(ConditionCase{"AndBindsTighterThanOr", "rp < 500 and driver == 'energy' or rp >= 600", true},
                    ConditionCase{"Brackets", "rp < 500 and (driver == 'energy' or rp >= 600)", false},
                    ConditionCase{"NotAppliesToTheComparison", "not driver == \"rage\"", false},
                    ConditionCase{"Calls", "half(rp) == 300 and half(half(rp)) > 149.5", true},
                    ConditionCase{"ZeroPasses", "zero", true},
                    ConditionCase{"UnknownNamesAreNothing", "missing", false},
                    ConditionCase{"NothingHasNoSize", "missing < 1 or missing >= 1 or missing(rp)", false},
                    ConditionCase{"NamesMayBeginLikeAWord", "not notable and not order", true}),
    [](const auto& info) { return std::string(info.param.name); });

TEST(Expression, SaysWhyATextDoesNotCompile) {
  std::string problem;
  EXPECT_FALSE(compileExpression("rp > ", &problem));
  // Characters count from 1, and the end counts as the one behind the last: the text has 5.
  EXPECT_EQ(problem, "character 6: unexpected end");
  EXPECT_FALSE(compileExpression("(rp > 1", &problem));
  EXPECT_EQ(problem, "character 8: expected ')'");
  // Nesting this deep must be refused like any other mistake, not followed down until the stack
  // overflows.
  EXPECT_FALSE(compileExpression(std::string(100000, '('), &problem));
  EXPECT_FALSE(compileExpression("rp = 1"));
}

struct PatternCase {
  const char* name;
  const char* text;
  const char* pattern;
  bool found;
};

class PatternTest : public testing::TestWithParam<PatternCase> {};

TEST_P(PatternTest, IsFound) { EXPECT_EQ(hasPattern(GetParam().text, GetParam().pattern), GetParam().found); }

// The set [1-24] means 1 to 2 or 4, not 1 to 24, so it misses the 3. In "^a*a$" the star first
// takes all three letters and must give one back for the rest to match. In "^a.-_c$" the shortest
// run grows until it covers "_b". An upper-case class such as %D matches what the lower-case one
// doesn't.
INSTANTIATE_TEST_SUITE_P(TextPattern, PatternTest,
                         testing::Values(PatternCase{"Anywhere", "S_H001_2", "H001", true},
                                         PatternCase{"AnchoredAtBothEnds", "S_H001_2", "^S_.*_2$", true},
                                         PatternCase{"AnchorsHold", "XS_H001_2", "^S_", false},
                                         PatternCase{"Classes", "S_H001_2", "%u%d%d%d_", true},
                                         PatternCase{"ComplementClass", "123", "%D", false},
                                         PatternCase{"SetsAndRanges", "card3", "card[1-24]", false},
                                         PatternCase{"ComplementSet", "card3", "card[^1-2%s]$", true},
                                         PatternCase{"OnceOrMore", "S__2", "S_%a+_2", false},
                                         PatternCase{"TheRestMayTakeBack", "aaa", "^a*a$", true},
                                         PatternCase{"Shortest", "a_b_c", "^a.-_c$", true},
                                         PatternCase{"Optional", "H01", "^H0?0?1$", true},
                                         PatternCase{"Literal", "a.b", "a%.b", true},
                                         PatternCase{"LiteralIsNoWildcard", "axb", "a%.b", false}),
                         [](const auto& info) { return std::string(info.param.name); });
