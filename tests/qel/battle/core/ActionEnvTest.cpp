#include <gmock/gmock.h>

#include "tests/qel/battle/core/TestBattle.h"

namespace {

// Runs the step once, as the regular skill of side A's first fighter against side B's first.
void perform(TestBattle& battle, SkillStep step) {
  battle.library.skill("test").action("main", 0).at(0, step);
  battle.dataOf(kBattleSideA).skills.regular = testSkill("test");
  ASSERT_EQ(battle.logic().getSingleSkillScheduler().addSkillTask(SkillTask::of(battle.left(), kRegularSkill)).text(),
            "");
  battle.run(50);
}

struct Changed {
  Attribute attribute;
  double value;
};

struct DamageCase {
  const char* name;
  std::vector<Changed> attacker, defender;
  BattleSkill::DamageFactors factors;
  double expected;
};

class DamageTest : public testing::TestWithParam<DamageCase> {};

BattleSkill::DamageFactors factors;
Damage damage;

}  // namespace

TEST_P(DamageTest, FollowsTheFormula) {
  TestBattle battle;
  FighterData &attacker = battle.dataOf(kBattleSideA), &defender = battle.dataOf(kBattleSideB);
  defender.trait = "TANK";
  defender.attributes[kAttrDef] = 100;
  defender.hp = 400;
  for (const Changed& change : GetParam().attacker) attacker.attributes[change.attribute] = change.value;
  for (const Changed& change : GetParam().defender) defender.attributes[change.attribute] = change.value;
  factors = GetParam().factors;
  perform(battle, [](ActionEnv& env) {
    damage = env.evalDamage(env.loadUnit(env.actor()), env.loadUnit(env.target()), factors);
  });
  EXPECT_NEAR(damage.val, GetParam().expected, 0.001);
}

// An attack of 100 against a defence of 100 makes a damage of 50.
INSTANTIATE_TEST_SUITE_P(
    Battle, DamageTest,
    testing::Values(
        DamageCase{"AttackAgainstDefence", {}, {}, {1, 1, 0}, 50},
        DamageCase{"TheFactorsOfTheSkill", {}, {}, {0.5, 4, 7}, 107},
        DamageCase{"RatesOfBothSides",
                   {{kAttrAtkrate, 1}, {kAttrHurtrate, 0.5}},
                   {{kAttrDefrate, 1}, {kAttrUnhurtrate, 0.25}},
                   {1, 1, 0},
                   125},
        DamageCase{"WeakenedDefenceAndAttack", {{kAttrDefweaken, 1}}, {{kAttrAtkweaken, 0.5}}, {1, 1, 0}, 50},
        DamageCase{"NeverLessThanATenth", {}, {{kAttrUnhurtrate, 5}}, {1, 1, 0}, 5},
        DamageCase{"NoAttackNoDamage", {{kAttrAtkrate, -1}}, {}, {1, 1, 50}, 0},
        DamageCase{"CriticalAndBlocked",
                   {{kAttrCritrate, 1}, {kAttrCritstrg, 0.5}},
                   {{kAttrBlockrate, 1}, {kAttrBlockstrg, 0.25}},
                   {1, 1, 0},
                   25},
        DamageCase{"ResistedCritical", {{kAttrCritrate, 1}}, {{kAttrUncritrate, 1}}, {1, 1, 0}, 50},
        DamageCase{"MoreAgainstItsKind", {{attributeFor(kAttrCoHurtrate, kCoTANK), 0.5}}, {}, {1, 1, 0}, 75},
        DamageCase{"NotAgainstOthers", {{attributeFor(kAttrCoHurtrate, kCoDPS), 0.5}}, {}, {1, 1, 0}, 50},
        DamageCase{"FinishesOffTheWeak", {{kAttrSlaythreshold, 0.5}, {kAttrSlayfactor, 1}}, {}, {1, 1, 0}, 100}),
    [](const auto& info) { return std::string(info.param.name); });

namespace {

struct SelectionCase {
  const char* name;
  Units (*select)(ActionEnv& env);
  const char* expected;
};

class SelectionTest : public testing::TestWithParam<SelectionCase> {};

Units (*selectUnits)(ActionEnv& env);
std::string selected;

}  // namespace

// Side A stands on the cells 1 to 6, and side B on 1, 3, 4 and 5. The skill is used by a1 and aimed at b1.
TEST_P(SelectionTest, GivesTheUnitsInTheFieldsOrder) {
  TestBattle battle(6);
  auto& formation = battle.b.waves[0].formation;
  formation.erase(formation.begin() + 5);
  formation.erase(formation.begin() + 1);
  battle.dataOf(kBattleSideA, 3).tags = {"SECT4"};
  battle.dataOf(kBattleSideA, 6).tags = {"SECT4"};
  selectUnits = GetParam().select;
  perform(battle, [](ActionEnv& env) {
    selected.clear();
    for (const BattleFighter& unit : selectUnits(env)) selected += unit.getId() + " ";
  });
  EXPECT_EQ(selected, GetParam().expected);
}

INSTANTIATE_TEST_SUITE_P(
    Battle, SelectionTest,
    testing::Values(
        SelectionCase{"Enemies", [](ActionEnv& env) { return env.enemyUnits(); }, "b1 b3 b4 b5 "},
        SelectionCase{"TheTargetsColumn", [](ActionEnv& env) { return env.enemyUnits() & env.colOf(env.target()); },
                      "b1 b4 "},
        SelectionCase{"BehindTheTarget", [](ActionEnv& env) { return env.backOf(env.target()); }, "b4 "},
        SelectionCase{"TheColumnWithoutTheTarget",
                      [](ActionEnv& env) { return env.colOf(env.target()) - env.oneself(env.target()); }, "b4 "},
        SelectionCase{"Neighbours", [](ActionEnv& env) { return env.neighborsOf(env.actor()); }, "a1 a2 a4 "},
        SelectionCase{"BothFrontRows", [](ActionEnv& env) { return env.frontRow(); }, "a1 a2 a3 b1 b3 "},
        SelectionCase{"TheHindmostRows", [](ActionEnv& env) { return env.lastNonEmptyRow(); }, "a4 a5 a6 b4 b5 "},
        SelectionCase{"MarkedFriends", [](ActionEnv& env) { return env.friendUnits() & env.marked("SECT4"); },
                      "a3 a6 "},
        SelectionCase{"AsManyAsThereAre", [](ActionEnv& env) { return env.randomN(9, env.enemyUnits()); },
                      "b1 b3 b4 b5 "}),
    [](const auto& info) { return std::string(info.param.name); });

TEST(ActionEnv, ChoosesUnitsWithOneNumberEach) {
  TestBattle battle(4);
  Random expected(battle.setup.logicSeed);
  for (int count : {4, 3, 1}) expected.random(count);
  static int chosen;
  perform(battle, [](ActionEnv& env) {
    chosen = env.randomN(2, env.enemyUnits()).size();
    env.randomN(1, env.oneself(env.actor()));
  });
  EXPECT_EQ(chosen, 2);
  EXPECT_EQ(battle.context().random.getState(), expected.getState());
}

TEST(ActionEnv, SortsUnitsAndKeepsTheFieldsOrderOnTies) {
  TestBattle battle(4);
  battle.dataOf(kBattleSideB, 2).hp = 300;
  battle.dataOf(kBattleSideB, 4).hp = 200;
  perform(battle, [](ActionEnv& env) {
    auto hpRatio = [](const BattleFighter& unit) { return unit.getHealth().getHpRatio(); };
    selected.clear();
    for (const BattleFighter* unit : env.lowest(2, env.enemyUnits(), hpRatio)) selected += unit->getId() + " ";
    for (const BattleFighter* unit : env.highest(2, env.enemyUnits(), hpRatio)) selected += unit->getId() + " ";
  });
  EXPECT_EQ(selected, "b4 b2 b1 b3 ");
}

namespace {

struct TargetCase {
  const char* name;
  std::vector<int> cells;  // cells on which somebody stands
  int preferred;
  int expected;  // 0 for nobody
};

class TargetTest : public testing::TestWithParam<TargetCase> {};

}  // namespace

TEST_P(TargetTest, IsTheNearestToThePreferredPlace) {
  TestBattle battle;
  battle.b.waves[0].formation.clear();
  for (int cell : GetParam().cells)
    battle.b.waves[0].formation.push_back({cell, testFighter("b" + std::to_string(cell))});
  const BattleFighter* target = battle.context().field.searchPrimaryTarget(kBattleSideB, GetParam().preferred);
  EXPECT_EQ(target ? target->getCell() : 0, GetParam().expected);
}

INSTANTIATE_TEST_SUITE_P(Battle, TargetTest,
                         testing::Values(TargetCase{"WhoStandsThere", {1, 5}, 5, 5},
                                         TargetCase{"TheRowCountsMoreThanTheColumn", {2, 4}, 5, 4},
                                         TargetCase{"TheLowerColumnOnATie", {4, 6}, 5, 4},
                                         TargetCase{"ElseTheFrontFirst", {3, 4}, 7, 3},
                                         TargetCase{"MinusOneIsTheFirstPlace", {1, 2}, -1, 1},
                                         TargetCase{"Nobody", {}, 1, 0}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST(ActionEnv, AHitOnTheFallenIsSeenAndTakesNothing) {
  TestBattle battle(2);
  battle.dataOf(kBattleSideB).attributes[kAttrReflection] = 0.125;
  perform(battle, [](ActionEnv& env) { env.applyHPMultiDamage(env.target(), {2000}, {{0, 0.5}, {0, 0.5}}); });
  const auto hurts = battle.recordsOf<HurtRecord>(*battle.logic().getPlayerB().getFighterById("b1"));
  ASSERT_EQ(hurts.size(), 2u);
  EXPECT_EQ(hurts[1].raw, 1000);
  EXPECT_EQ(hurts[1].eft, 0);
  EXPECT_FALSE(hurts[1].deadly);
  EXPECT_EQ(battle.left().getHealth().getHp(), 875);
}

TEST(ActionEnvRun, AFinishingBlowIsNeitherReflectedNorAbsorbed) {
  TestBattle battle(2);
  battle.dataOf(kBattleSideA).hp = 500;
  battle.dataOf(kBattleSideA).attributes[kAttrAbsorption] = 0.1;
  battle.dataOf(kBattleSideB).attributes[kAttrReflection] = 0.1;
  battle.passive(SkillTrigger::kSelfEnter).at(0, [](ActionEnv& env) {
    EXPECT_EQ(env.applyFinishingBlow(*env.enemyUnits().first(), 9999999).deadly, 1);
  });
  battle.run(200);
  EXPECT_EQ(battle.left().getHealth().getHp(), 500);
  EXPECT_EQ(battle.logic().getPlayerB().getFightersInCellsOrder().size(), 1);
}

TEST(ActionEnvRun, ItsStepsRememberOneStruct) {
  struct Count {
    int blows;
  };
  struct Share {
    double damage;
  };
  TestBattle battle;
  battle.passive(SkillTrigger::kSelfEnter)
      .at(0,
          [](ActionEnv& env) {
            env.locals<Count>().blows = 30;
            EXPECT_ANY_THROW(env.locals<Share>());
          })
      .at(100, [](ActionEnv& env) { env.applyRP(env.actor(), env.locals<Count>().blows); });
  battle.passive(SkillTrigger::kRoundEnded).at(0, [](ActionEnv& env) { EXPECT_EQ(env.locals<Share>().damage, 0); });
  battle.run(6000);
  EXPECT_EQ(battle.left().getRage().getRp(), 30);
}

TEST(ActionEnvRun, AKeptSnapshotOutlastsItsStepButNotItsRun) {
  TestBattle battle;
  battle.passive(SkillTrigger::kSelfEnter)
      .at(0,
          [](ActionEnv& env) {
            env.keep(env.loadUnit(env.actor()));
            env.applyBuff(env.actor(), {.effects = {raises(kAttrAtk, 50)}});
          })
      .at(100, [](ActionEnv& env) { env.applyRP(env.actor(), env.kept()[kAttrAtk]); });
  battle.passive(SkillTrigger::kRoundEnded).at(0, [](ActionEnv& env) { EXPECT_ANY_THROW(env.kept()); });
  battle.run(6000);
  EXPECT_EQ(battle.left().getRage().getRp(), 100);
}
