/*
 * Checks skills by the numbers that they leave after a battle. The first part applies a damage
 * buff six times and looks at its stacks and at the damage when a round ends. The body of KitTest
 * follows, which tables such as the one in StageSkillsTest.cpp fill with cases: it sets up the
 * data, lets the case change it, plays, and compares the lost health. The remaining tests play
 * single heroes and a monster, each in two runs that must differ or agree.
 */
#include <gmock/gmock.h>

#include "tests/skills/SkillBattle.h"

using testing::Contains;

// ---- recipes

struct DotCase {
  const char* name;
  void (*apply)(ActionEnv& env);
  Name tag;
  int stacks;
  double damage;  // at a round's end, by an attack of 100
};

class DamageBuffTest : public testing::TestWithParam<DotCase> {};

TEST_P(DamageBuffTest, StacksToItsLimitAndHurtsAtRoundsEnd) {
  TestBattle battle;
  battle.passive(SkillTrigger::kSelfEnter).at(0, GetParam().apply);
  // The stacks are read before the round ends. The next run goes on to 5650 ms, past that end.
  battle.run(50);
  EXPECT_EQ(battle.right().getBuffs().count(GetParam().tag), GetParam().stacks);
  battle.run(5600);
  EXPECT_NEAR(1000 - battle.right().getHealth().getHp(), GetParam().damage, 0.01);
}

template <auto apply>
void sixTimes(ActionEnv& env) {
  for (int i = 0; i < 6; ++i) apply(env, *env.enemyUnits().first());
}

// Of six applications, three or five remain. Burning and poison take 40 a stack, so 3 * 40 = 120,
// bleeding 5 * 40 = 200, and raging fire 3 * 50 = 150.
INSTANTIATE_TEST_SUITE_P(
    Skills, DamageBuffTest,
    testing::Values(DotCase{"Burning", [](ActionEnv& env) { applyBuffBurning(env, *env.enemyUnits().first(), 6); },
                            "BURNING", 3, 120},
                    DotCase{"Bleeding", [](ActionEnv& env) { applyBuffBleeding(env, *env.enemyUnits().first(), 6); },
                            "BLEEDING", 5, 200},
                    DotCase{"BleedingByASnapshot",
                            [](ActionEnv& env) {
                              // One snapshot of the caster serves for six wounds and must hurt as
                              // much as the recipe above.
                              const UnitValues attacker = env.loadUnit(env.actor());
                              for (int i = 0; i < 6; ++i) applyBleeding(env, attacker, *env.enemyUnits().first());
                            },
                            "BLEEDING", 5, 200},
                    DotCase{"Poison",
                            [](ActionEnv& env) {
                              for (int i = 0; i < 6; ++i) applyBuffPoison(env, *env.enemyUnits().first());
                            },
                            "POISON", 3, 120},
                    DotCase{"RagingFire",
                            [](ActionEnv& env) {
                              for (int i = 0; i < 6; ++i) applyRagingFire(env, *env.enemyUnits().first(), 1);
                            },
                            "RAGINGFIRE", 3, 150}),
    [](const auto& info) { return std::string(info.param.name); });

// ---- heroes

TEST_P(KitTest, DoesWhatWasWorkedOutByHand) {
  const KitCase& kit = GetParam();
  SkillBattle battle;
  // Within the 17000 ms below, neither a second regular attack nor the end of a round comes, so
  // the losses belong to one use of the script.
  battle.setup.constants.regularActionInterval = battle.setup.constants.roundDuration = 1000000;
  battle.hero(kit.script).skills.regular->args = kit.settings;
  // Comes after the defaults, so that a case can override them, and before the battle starts.
  if (kit.prepare) kit.prepare(battle);
  battle.run(17000);
  auto lost = [](BattleFighter& unit) { return unit.getHealth().getMaxHp() - unit.getHealth().getHp(); };
  if (!kit.lost.empty()) {
    // The lists must also agree in length. A fallen or absent enemy has no entry, so a case
    // against one enemy gives one number.
    EXPECT_EQ(battle.each(kBattleSideB, lost), kit.lost);
  }
  if (kit.check) kit.check(battle);
}

TEST(HeroSkills, FireHurtsBurningEnemiesMore) {
  auto damageWith = [](const char* passive) {
    SkillBattle battle;
    battle.hero("SK_H001_A4_Debut", passive);
    // If the target fell, its health would drop out of the sum and blur the difference between the
    // two runs.
    battle.dataOf(kBattleSideB, 1).hp = battle.dataOf(kBattleSideB, 1).hpMax = 1e5;
    battle.run(5900);
    EXPECT_EQ(battle.stacks(battle.right(1), "BURNING"), 1);
    EXPECT_EQ(battle.stacks(battle.right(4), "BURNING"), 1);
    EXPECT_EQ(battle.stacks(battle.right(2), "BURNING"), 0);
    return battle.healthOfRight();
  };
  EXPECT_LT(damageWith("SK_H001_Passive"), damageWith(nullptr) - 10);
}

// The hero must get the rage and the health even if a friend's attack ends meanwhile, at which the fallen enemy leaves
// the field.
TEST(HeroSkills, AKillFillsTheExecutionersRageAndHeals) {
  for (const char* friends : {"SK_Idle", "SK_H007_A1_ZERO"}) {
    SkillBattle battle;
    battle.hero("SK_H007_A1", "SK_H007_Passive").hp = 500;
    // Compares the text, since `friends` is a bare pointer.
    if (friends != std::string_view("SK_Idle")) battle.dataOf(kBattleSideA, 2).skills.regular = testSkill(friends);
    battle.setup.constants.regularActionInterval = 500;
    battle.dataOf(kBattleSideB).hp = 20;
    battle.run(4000);
    EXPECT_EQ(battle.left().getRage().getRp(), 1000) << friends;
    EXPECT_EQ(battle.left().getHealth().getHp(), 650) << friends;
  }
}

TEST(HeroSkills, PunchesGoOnWhileTheyAreCritical) {
  auto punches = [](double critrate) {
    SkillBattle battle;
    battle.hero("SK_H008_A4_Debut").attributes[kAttrCritrate] = critrate;
    battle.dataOf(kBattleSideB).hp = battle.dataOf(kBattleSideB).hpMax = 1e6;
    battle.setup.constants.regularActionInterval = 60000;
    battle.run(16000);
    // Four hurt records make one series of punches: 1 series without criticals, 5 with a rate of
    // 100.
    return std::pair(battle.recordsOf<HurtRecord>(battle.right()).size() / 4, battle.stacks(battle.left(), "OSKE"));
  };
  EXPECT_EQ(punches(0), std::pair(1UL, 3));
  EXPECT_EQ(punches(100).first, 5UL);
}

TEST(MonsterSkills, AFleeingMonsterLeavesEnergyOnlyWhenKilled) {
  for (double hp : {1000.0, 50.0}) {
    SkillBattle battle;
    battle.hero("SK_H001_A1_ZERO");
    battle.dataOf(kBattleSideB).hp = hp;
    battle.dataOf(kBattleSideB).skills.regular = testSkill("SK_M015_A1");
    battle.run(6000);
    const bool isKilled = hp < 100;
    // The monster has left the field by now, so it is looked up by its id.
    EXPECT_THAT(battle.eventsOf(*battle.logic().getPlayerB().getFighterById("b1")),
                Contains(isKilled ? "Died" : "Left"));
    EXPECT_EQ(battle.logic().getPlayerA().getEnergy(), isKilled ? 6000 : 3000);
  }
}
