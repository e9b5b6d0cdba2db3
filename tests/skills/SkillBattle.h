#pragma once

#include <gmock/gmock.h>

#include "skills/AllSkills.h"
#include "skills/SkillKit.h"
#include "tests/qel/battle/core/TestBattle.h"

// Six fighters a side, with the game's own skills. Each has 1000 health, 100 attack and no defence, so a plain blow
// takes 100. The hero stands on the left side's cell 1 and aims at the right side's.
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
  // Returns a property of each fighter of a side who still stands, in the order of their cells.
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

// Runs a script once, as the hero's only attack, while no round ends. The test of a hero's kit is a table:
//
//   INSTANTIATE_TEST_SUITE_P(H018, KitTest, testing::Values(KitCase{...}), nameOfKitCase);
struct KitCase {
  const char* name;
  const char* script;
  std::map<std::string, Value> settings = {};
  // Changes the fighters' data, and may play already: the battle runs from the first `left()`, `right()` or `run()` on.
  void (*prepare)(SkillBattle& battle) = nullptr;
  std::vector<double> lost = {};  // health that each fighter on the right has lost, by cell; not checked if empty
  void (*check)(SkillBattle& battle) = nullptr;
};
inline void PrintTo(const KitCase& kit, std::ostream* out) { *out << kit.script; }
class KitTest : public testing::TestWithParam<KitCase> {};
inline std::string nameOfKitCase(const testing::TestParamInfo<KitCase>& info) { return info.param.name; }
