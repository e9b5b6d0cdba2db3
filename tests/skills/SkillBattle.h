#pragma once

#include <gmock/gmock.h>

#include "skills/AllSkills.h"
#include "skills/SkillKit.h"
#include "tests/qel/battle/core/TestBattle.h"

// Six a side with the game's own skills: 1000 health, 100 attack and no defence, so a plain blow takes 100. The hero
// stands on the left's cell 1 and aims at the right's.
struct SkillBattle : TestBattle {
  SkillBattle() : TestBattle(6) { scripts = &allSkills(); }

  FighterData& hero(const char* regular, const char* passive = nullptr) {
    FighterData& fighter = dataOf(kBattleSideA);
    fighter.skills.regular = testSkill(regular);
    if (passive) fighter.skills.passive = {testSkill(passive)};
    return fighter;
  }
  void keepEnemiesOn(std::initializer_list<int> cells) {
    setup.fieldCapacity = 9;
    b.waves[0].formation.clear();
    for (int cell : cells) b.waves[0].formation.push_back({cell, testFighter("b" + std::to_string(cell))});
  }
  void shield(BattleFighter& unit, double value) { apply(unit, {.effects = {shieldEffect(value)}}); }
  void tag(BattleFighter& unit, Name tag) { apply(unit, {.tags = {tag}, .effects = {markEffect()}}); }

  double healthOfRight() {
    double hp = 0;
    for (BattleFighter& unit : logic().getPlayerB().getFightersInCellsOrder()) hp += unit.getHealth().getHp();
    return hp;
  }
  int stacks(BattleFighter& unit, Name tag) { return unit.getBuffs().count(tag); }
  // By cell, of those who stand.
  template <class Property>
  std::vector<double> each(Side side, Property property) {
    std::vector<double> values;
    for (BattleFighter& unit : logic().getPlayer(side).getFightersInCellsOrder()) values.push_back(property(unit));
    return values;
  }
  std::vector<double> stacks(Side side, Name tag) {
    return each(side, [&](BattleFighter& unit) { return stacks(unit, tag); });
  }
  std::vector<double> shields(Side side) {
    return each(side, [](BattleFighter& unit) { return unit.getHealth().getShield(); });
  }
};

// One run of a script as the hero's only attack, while no round ends. A kit's test is a table of these:
//
//   INSTANTIATE_TEST_SUITE_P(H018, KitTest, testing::Values(KitCase{...}), nameOfKitCase);
struct KitCase {
  const char* name;
  const char* script;
  std::map<std::string, Value> settings = {};
  // Changes the fighters' data first; from the first `left()` or `right()` on the battle runs.
  void (*prepare)(SkillBattle& battle) = nullptr;
  std::vector<double> lost = {};  // health of the right's fighters by cell; not checked when empty
  void (*check)(SkillBattle& battle) = nullptr;
};
inline void PrintTo(const KitCase& kit, std::ostream* out) { *out << kit.script; }
class KitTest : public testing::TestWithParam<KitCase> {};
inline std::string nameOfKitCase(const testing::TestParamInfo<KitCase>& info) { return info.param.name; }
