#pragma once

#include "tests/skills/SkillBattle.h"

// Has one script as the hero's only passive, or as the battle's ground, among fighters who do nothing by themselves.
// The test of a family of scripts is a table:
//
//   INSTANTIATE_TEST_SUITE_P(Souls, PassiveTest, testing::ValuesIn(kCases), nameOfPassiveCase);
struct PassiveBattle : SkillBattle {
  // Gives all fighters "SK_M001_A1" as their card and as their unique. It is one plain blow.
  PassiveBattle();

  // `playCard` and `playUnique` return when the combo has ended. The first fighters of both sides aim at each other.
  void playCard(Side side, int cell = 1);
  void playUnique(Side side, int cell = 1);
  void fell(BattleFighter& unit);
  // Lets the fighter on this cell fall, so that a substitute takes the place.
  void replace(Side side, int cell);

  std::vector<double> values(Side side, Attribute attribute) {
    return each(side, [&](BattleFighter& unit) { return std::round(unit.getAttributes()[attribute] * 1e4) / 1e4; });
  }
  std::vector<double> healths(Side side) {
    return each(side, [](BattleFighter& unit) { return unit.getHealth().getHp(); });
  }
  // Returns "key delay" for each bubble that the fighter has shown so far.
  std::vector<std::string> linesOf(const BattleFighter& unit) const;
};

struct PassiveCase {
  const char* name;
  const char* script;
  // Changes the fighters' data and then plays. The battle runs from the first `left()`, `right()` or `run()` on.
  void (*play)(PassiveBattle& battle);
  // The attribute to check afterwards, with its values by cell. On a side without values, all have to be 0.
  Attribute attribute = kNoAttribute;
  std::vector<double> left = {}, right = {};
};
inline void PrintTo(const PassiveCase& passive, std::ostream* out) { *out << passive.script; }
class PassiveTest : public testing::TestWithParam<PassiveCase> {};
inline std::string nameOfPassiveCase(const testing::TestParamInfo<PassiveCase>& info) { return info.param.name; }

inline void justEnter(PassiveBattle&) {}
