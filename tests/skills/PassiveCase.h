#pragma once

#include "tests/skills/SkillBattle.h"

// One script as the hero's only passive, or as the battle's ground, among fighters who do nothing by themselves. A
// family's test is a table of these:
//
//   INSTANTIATE_TEST_SUITE_P(Souls, PassiveTest, testing::ValuesIn(kCases), nameOfPassiveCase);
struct PassiveBattle : SkillBattle {
  // All have "SK_M001_A1" as their card and their unique: one plain blow.
  PassiveBattle();

  // Each until the combo has ended. The first of each side aim at each other.
  void playCard(Side side, int cell = 1);
  void playUnique(Side side, int cell = 1);
  void fell(BattleFighter& unit);
  // A substitute comes onto the cell of a fighter who falls for it.
  void replace(Side side, int cell);

  std::vector<double> values(Side side, Attribute attribute) {
    return each(side, [&](BattleFighter& unit) { return std::round(unit.getAttributes()[attribute] * 1e4) / 1e4; });
  }
  std::vector<double> healths(Side side) {
    return each(side, [](BattleFighter& unit) { return unit.getHealth().getHp(); });
  }
  // "key delay" for each of the unit's bubbles so far.
  std::vector<std::string> linesOf(const BattleFighter& unit) const;
};

struct PassiveCase {
  const char* name;
  const char* script;
  // Changes the fighters' data first; from the first `left()`, `right()` or `run()` on the battle runs.
  void (*play)(PassiveBattle& battle);
  // Afterwards, by cell; a side that is left empty has none of it.
  Attribute attribute = kNoAttribute;
  std::vector<double> left = {}, right = {};
};
inline void PrintTo(const PassiveCase& passive, std::ostream* out) { *out << passive.script; }
class PassiveTest : public testing::TestWithParam<PassiveCase> {};
inline std::string nameOfPassiveCase(const testing::TestParamInfo<PassiveCase>& info) { return info.param.name; }

inline void justEnter(PassiveBattle&) {}
