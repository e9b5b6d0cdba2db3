/*
 * Plays buff recipes as the entry passive of a caster on the left and checks what they leave on
 * their target. A table row names a recipe, the text that `describe` must give for the fighter
 * found by `buffed`, and how long the buffs last. The parameterised test sends the timing events
 * by hand, so it can tell the caster's events from those of others. The separate tests check an
 * end time, a lasting mark, and the rage and energy that a daze earns.
 */
#include <gtest/gtest.h>

#include "foundation/Format.h"
#include "skills/SkillKit.h"
#include "tests/qel/battle/core/TestBattle.h"

namespace {

BattleFighter& foe(ActionEnv& env) { return *env.enemyUnits().first(); }
BattleFighter& boss(ActionEnv& env) { return *env.marked("MYTHBOSS").first(); }

// A caster of effect strength 0.5 whose shields are a quarter larger, against a plain enemy and a boss.
struct RecipeBattle : TestBattle {
  // The data must be complete before `simulator()`, which starts the battle from it. The recipe
  // has then run at time 0, so the table's test reads the results without a call of `run`.
  explicit RecipeBattle(SkillStep recipe) : TestBattle(2) {
    FighterData& caster = dataOf(kBattleSideA);
    caster.attributes[kAttrEffectstrg] = 0.5;
    caster.attributes[kAttrShieldrate] = 0.25;
    dataOf(kBattleSideA, 2).tags = dataOf(kBattleSideB).tags = {"UNDERWORLD"};
    dataOf(kBattleSideB, 2).tags = {"MYTHBOSS"};
    setup.constants.roundDuration = 1000000;
    passive(SkillTrigger::kSelfEnter).at(0, recipe);
    simulator();
  }

  // Returns the names of the fighter's buffs as the screen shows them, their number, and all that they have changed.
  std::string describe(BattleFighter& unit) {
    std::string text;
    // The records keep buffs that have since been replaced or have ended, while the count below
    // takes those still there. Two dazes therefore read "Daze Daze | 1".
    for (const AddBuffRecord& buff : recordsOf<AddBuffRecord>(unit)) {
      if (buff.display.isOn() && buff.display.isText()) text += buff.display.asText() + " ";
      for (const Value& name : buff.display.items()) text += name.asText() + " ";
    }
    text += StringFormat("| {}", unit.getBuffs().count({}));
    for (Name status : {kBEDazed, kBESilent, kBENumbed})
      if (unit.getStatus().hasStatus(status)) text += StringFormat(" {}", status.text());
    if (unit.getHealth().getShield() > 0) text += StringFormat(" shield={}", unit.getHealth().getShield());
    for (int i = kAttrAtkrate; i < kPlainAttributeCount; ++i) {
      const auto attribute = static_cast<Attribute>(i);
      // Rounding to five places removes the noise of floating-point sums and still keeps an amount
      // like 0.09375 whole.
      const double change = std::round((unit.getAttributes()[attribute] - unit.getData().attributes[i]) * 1e5) / 1e5;
      if (change != 0) text += StringFormat(" {}={}", nameOf(attribute), Value(change).asText());
    }
    return text;
  }

  // Looks at the friend and the boss first and falls back on the plain enemy, who is also the
  // answer when a recipe leaves no buff, as in "NoMelt".
  BattleFighter& buffed() {
    for (BattleFighter* unit : {&left(2), &right(2)})
      if (unit->getBuffs().has({})) return *unit;
    return right(1);
  }
};

struct Lasting {
  BuffTiming event = kEndRound;
  int count = 0;  // after how many events of the caster's side, or actions of the caster, the buffs end; 0 if they stay
};

struct RecipeCase {
  const char* name;
  SkillStep recipe;
  const char* expected;
  // Left out, it means that some buff outlasts a hundred ends of a round, or that there was none.
  // The maim on a boss passes that way, since his daze ends with combos.
  Lasting lasts = {};
  Names tags = {};
};

class RecipeTest : public testing::TestWithParam<RecipeCase> {};

}  // namespace

TEST_P(RecipeTest, GivesItsBuffsForItsTime) {
  RecipeBattle battle(GetParam().recipe);
  BattleFighter& unit = battle.buffed();
  EXPECT_EQ(battle.describe(unit), GetParam().expected);
  for (Name tag : GetParam().tags) EXPECT_TRUE(unit.getBuffs().has(tag)) << tag.text();

  const Lasting lasts = GetParam().lasts;
  int count = 0;
  // Counts the caster's events up to the one that ends the last buff. A daze for two combos
  // survives the first pass with `count` 1 and ends in the second, which leaves 2. The limit of
  // 100 stops the loop for buffs that stay.
  for (; unit.getBuffs().has({}) && count < 100; ++count) {
    // Events other than a round's end come first for the enemy's side, and an action also for a
    // friend of the caster. If those shortened a buff, the count would come out too low.
    if (lasts.event != kEndRound) battle.buffs().sendTimingEvent(lasts.event, {.actorSide = kBattleSideB});
    if (lasts.event == kActed) battle.buffs().sendTimingEvent(kActed, {&battle.left(2), kBattleSideA});
    if (!unit.getBuffs().has({})) break;  // ended by an event of other fighters
    battle.buffs().sendTimingEvent(lasts.event, {&battle.left(), kBattleSideA});
  }
  // A count of 100 turns into 0, the value for buffs that stay, while 99 remains 99 for the ultra
  // freeze.
  EXPECT_EQ(count % 100, lasts.count);
}

// clang-format off
const RecipeCase kRecipeCases[] = {
    {"DazeReplacesDaze", [](ActionEnv& env) { applyBuffDaze(env, foe(env)); applyBuffDaze(env, foe(env)); },
     "Daze Daze | 1 DAZED", {kEndCombo, 2}, {"DEBUFF", "CONTROL", "DAZE"}},
    {"OnlyTheFreezePassesAnImmunityToDaze", [](ActionEnv& env) {
       env.applyBuff(foe(env), {.times = endCombos(1), .tags = {"IMMUNE_DAZE"}});
       applyBuffDaze(env, foe(env));
       // Lasts longer than the immunity, which ends after one combo, so the loop measures the
       // freeze.
       applyBuffFreeze(env, foe(env), 3);
     }, "Freeze | 2 DAZED", {kEndCombo, 3}, {"DEBUFF", "CONTROL", "FREEZE"}},
    {"UltraFreeze", [](ActionEnv& env) { applyBuffUltraFreeze(env, foe(env)); },
     "UltraFreeze | 1 DAZED", {kEndRound, 99}, {"DEBUFF", "CONTROL", "ULTRAFREEZE"}},
    {"Silence", [](ActionEnv& env) { applyBuffSilence(env, foe(env)); },
     "Silence | 1 SILENT", {kEndCombo, 2}, {"DEBUFF", "CONTROL", "SILENCE"}},
    {"Numb", [](ActionEnv& env) { applyBuffNumb(env, foe(env)); },
     "Numb | 1 NUMBED effectrate=-0.75", {}, {"CONTROL", "NUMB"}},
    {"MaimNeedsADaze", [](ActionEnv& env) { applyBuffFreeze(env, foe(env)); applyBuffMaim(env, foe(env), 1); },
     "Freeze | 1 DAZED", {kEndCombo, 2}},
    {"Maim", [](ActionEnv& env) {
       applyBuffDaze(env, foe(env));
       applyBuffMaim(env, foe(env), 1);
       // Otherwise the daze would keep the loop going, and the maim's own two rounds couldn't be
       // measured.
       env.dispelBuff(foe(env), "DAZE");
     }, "Daze Maim | 1 unhurtrate=-0.3", {kEndRound, 2}, {"DEFDOWN", "DEBUFF", "MAIM"}},
    {"MaimOnABoss", [](ActionEnv& env) { applyBuffDaze(env, boss(env)); applyBuffMaim(env, boss(env), 1); },
     "Daze Maim | 2 DAZED unhurtrate=-0.15"},
    {"OverLordPilesUpToEight", [](ActionEnv& env) { applyBuffOverLord(env, foe(env), 10); },
     "OverLord OverLord OverLord DoubleOverLord DoubleOverLord DoubleOverLord DoubleOverLord TripleOverLord "
     "| 8 critrate=0.72", {}, {"BUFF", "ATKUP", "OSKE"}},
    {"ThreeMarks", [](ActionEnv& env) { for (int i = 0; i < 4; ++i) applyBuffMark(env, foe(env)); },
     "UnHurtRateDown UnHurtRateDown UnHurtRateDown UnHurtRateDown | 3 unhurtrate=-0.15", {kEndRound, 2},
     {"DEBUFF", "UNHURTRATEDOWN"}},
    {"FiveBloodCurses", [](ActionEnv& env) { for (int i = 0; i < 6; ++i) applyBuffBloodCurse(env, foe(env)); },
     "BloodCurse BloodCurse BloodCurse BloodCurse BloodCurse BloodCurse | 5 atkrate=-0.075 defrate=-0.075 "
     "critrate=-0.075 uncritrate=-0.075 critstrg=-0.075 blockrate=-0.075 unblockrate=-0.075 blockstrg=-0.075 "
     "effectrate=-0.075 uneffectrate=-0.075 effectstrg=-0.075", {}, {"DEBUFF", "HURTRATEDOWN", "BLOODCURSE"}},
    {"BesideAShield", [](ActionEnv& env) {
       applyBuffShieldAddAttr(env, foe(env), 0.1, 0.2);
       // An amount of 0 adds no buff, which makes three buffs instead of four.
       applyBuffShieldAddAttr(env, foe(env), 0.1, 0);
     }, "DefUp UnHurtRateUp DefUp | 3 unhurtrate=0.2 reflection=0.2", {kEndRound, 3}, {"BUFF", "DEFUP"}},
    {"ForOneAction", [](ActionEnv& env) { applyFireCrit(env, foe(env), 0.2); applyIgnoreDef(env, foe(env), 0.3); },
     "FireCrit IgnoreDef | 2 defweaken=0.3 critrate=0.2", {kActed, 1}, {"UNDISPEL"}},
    {"Melt", [](ActionEnv& env) { applyMelt(env, foe(env), 1, 0, 0.1); },
     "AtkDown Melt | 1 atkrate=-0.3 unblockrate=-0.1", {kEndRound, 3}, {"DEBUFF", "ATKDOWN", "MELT"}},
    {"MeltOnABoss", [](ActionEnv& env) { applyMelt(env, boss(env), 1, 0.2, 0); },
     "AtkDown UnHurtRateDown Melt | 1 atkrate=-0.15 unhurtrate=-0.2", {kEndRound, 3}},
    {"NoMelt", [](ActionEnv& env) { applyMelt(env, foe(env), 0, 0, 0); applyMelt(env, foe(env), 1, -0.1, 0); }, "| 0"},
    {"FightingSpiritOfAnEnemy", [](ActionEnv& env) { applyBuffFightingSpirit(env, foe(env)); },
     "DQ | 3 shield=187 atkrate=0.0625 reflection=0.125", {kEndRound, 3}, {"SHIELD", "DQ", "ATKUP"}},
    {"FightingSpiritOfTheOwnKind", [](ActionEnv& env) {
       for (int i = 0; i < 2; ++i) applyBuffFightingSpirit(env, *env.marked("UNDERWORLD").first());
     }, "DQ DQ | 3 shield=281 atkrate=0.09375 reflection=0.1875", {kEndRound, 3}},
};
// clang-format on
INSTANTIATE_TEST_SUITE_P(Skills, RecipeTest, testing::ValuesIn(kRecipeCases),
                         [](const auto& info) { return std::string(info.param.name); });

TEST(Recipes, NumbnessLastsLongerByTheCastersStrength) {
  RecipeBattle battle([](ActionEnv& env) { applyBuffNumb(env, foe(env)); });
  EXPECT_EQ(battle.recordsOf<AddBuffRecord>(battle.right()).at(0).endTime, 36000);
}

TEST(Recipes, TheBloodCurseTurnsTheSchoolForGood) {
  RecipeBattle battle([](ActionEnv& env) {
    applyBuffBloodCurse(env, foe(env));
    env.dispelBuff(foe(env), "BLOODCURSE");
  });
  EXPECT_TRUE(battle.right().isMarked("SECT6"));
}

TEST(Recipes, ADazeRewardsItsCaster) {
  RecipeBattle battle([](ActionEnv& env) {
    // Comes before the daze and earns nothing. The amounts differ so that the sum tells which
    // calls paid: 100 and 30 make 130, without this 1 and the 10 below.
    applyBuffDazeRPUp(env, foe(env), 1);
    applyBuffMythDaze(env, foe(env), 0, 10, 1);
    applyBuffMythDaze(env, foe(env), 1, 100, 2);
    applyBuffDazeRPUp(env, foe(env), 30);
  });
  EXPECT_EQ(battle.left().getRage().getRp(), 130);
  // The energy arrives later than the rage, between 450 and 500 ms. It counts in thousandths, so
  // the 2 of the second daze raises 3000 to 5000.
  battle.run(450);
  EXPECT_EQ(battle.logic().getPlayerA().getEnergy(), 3000);
  battle.run(50);
  EXPECT_EQ(battle.logic().getPlayerA().getEnergy(), 5000);
}
