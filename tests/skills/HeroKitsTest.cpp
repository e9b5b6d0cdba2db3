/*
 * Plays single skills of several heroes and compares damage, buffs, shields and rage with numbers
 * worked out by hand. In a case, prepare sets up the fighters and may play a first part of the
 * battle, then the left side's first fighter uses the script, and lost and check look at the
 * result. Changes to data come before the first call that runs time or touches a living fighter.
 * Lists over a side have one entry for each fighter present, so they are shorter where a case
 * keeps few enemies.
 */
#include "tests/skills/SkillBattle.h"

namespace {

using testing::DoubleNear;
using testing::Each;
using testing::ElementsAre;
constexpr Side kLeft = kBattleSideA, kRight = kBattleSideB;

// Reads the fighter in the battle, with his buffs, and not the data from which he was made.
double valueOf(BattleFighter& unit, Attribute attribute) { return unit.getAttributes()[attribute]; }

// ---- Rufus

const KitCase kRufusCases[] = {
    {.name = "PassiveStrengthensHisSectOnly",
     .script = "SK_H015_A1",
     .prepare = [](SkillBattle& battle) { battle.hero("SK_H015_A1", "SK_H015_Passive").tags = {"SECT6"}; },
     .lost = {110, 0, 0, 0, 0, 0},
     .check =
         [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kLeft, "H015PATKUP"), ElementsAre(1, 0, 0, 0, 0, 0)); }},
    {.name = "WhoBorrowsTheKitServesHisOwnSect",
     .script = "SK_H015_A1",
     .prepare =
         [](SkillBattle& battle) {
           // The borrower has the kit but is of another sect, while the friend on cell 2 is of the
           // sect that the kit's hero has in the case before. Only the borrower may be
           // strengthened, so the passive must go by its bearer and not by a fixed sect.
           FighterData& borrower = battle.hero("SK_H015_A1", "SK_H015_Passive");
           borrower.sect = "SECT8";
           borrower.tags = {"SECT8"};
           battle.dataOf(kLeft, 2).tags = {"SECT6"};
         },
     .check =
         [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kLeft, "H015PATKUP"), ElementsAre(1, 0, 0, 0, 0, 0)); }},
    {.name = "ThirdCardLetsTheFrontBlock",
     .script = "SK_H015_A3",
     .check =
         [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kLeft, "BLOCKRATEUP"), ElementsAre(1, 1, 1, 0, 0, 0)); }},
    {.name = "UniqueCutsInItsOrderAndFinishesAtOnce",
     .script = "SK_H015_A4",
     .prepare =
         [](SkillBattle& battle) {
           battle.dataOf(kLeft).attributes[kAttrEffectstrg] = 1.5;  // raises the attack by half
           // The three spans are added up to stop inside the script. At that moment only cells 4
           // and 6 bleed, which shows the order of the cuts; a check after the end would see just
           // the sum.
           battle.run(1500 + 1700 + 1500);                          // until the second cut
           EXPECT_THAT(battle.stacks(kRight, "BLEEDING"), ElementsAre(0, 0, 0, 1, 0, 1));
           battle.run(1400);  // until just before the last cut
           // Five hits of 45 have landed, so 225 of the 6000 are gone. Whatever is missing up to
           // 150 for each enemy must come with the last cut.
           EXPECT_EQ(battle.healthOfRight(), 6000 - 5 * 45);
         },
     .lost = {150, 150, 150, 150, 150, 150}},
    {.name = "UniqueMissesTheThirdRow",
     .script = "SK_H015_A4",
     .prepare =
         [](SkillBattle& battle) {
           // Cells count on in rows of three, so 2 is in the first row and 8 in the third. The
           // list has two entries, and only the first enemy bleeds.
           battle.keepEnemiesOn({2, 8});
         },
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kRight, "BLEEDING"), ElementsAre(1, 0)); }},
    {.name = "FirstUniqueFreezesOneInFive",
     .script = "SK_H015_A4",
     .prepare = [](SkillBattle& battle) { battle.dataOf(kLeft).attributes[kAttrEffectrate] = 4; },
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kRight, "FREEZE"), Each(1)); }},
    {.name = "LaterUniquesFreezeHalfAsOften",
     .script = "SK_H015_A4",
     .prepare =
         [](SkillBattle& battle) {
           // A rate of 4 makes chances five times as high. One in five becomes certain, as in the
           // case before; half of that becomes one in two, so somebody must be left unfrozen.
           battle.dataOf(kLeft).attributes[kAttrEffectrate] = 4;
           // Marks the first unique as already used, so that the script takes the lower chance
           // from the start.
           battle.tag(battle.left(), "H015FIRSTULT");
         },
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kRight, "FREEZE"), testing::Contains(0)); }},
    {.name = "DebutMeetsTheDefenceFromBeforeTheBurn",
     .script = "SK_H015_A4_Debut",
     .prepare = [](SkillBattle& battle) { battle.dataOf(kRight, 2).attributes[kAttrDef] = 100; },
     .lost = {100, 50, 100, 0, 0, 0},
     .check =
         [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kRight, "BURNING"), ElementsAre(1, 1, 1, 0, 0, 0)); }},
    {.name = "PlainThirdCardDealsATenthMore", .script = "SK_H015_A3_ZERO", .lost = {110, 110, 110, 0, 0, 0}},
    {.name = "PlainUniqueTakesTheFirstRowLeftWithoutAFront",
     .script = "SK_H015_A4_ZERO",
     .prepare =
         [](SkillBattle& battle) {
           // Nobody stands on cells 1 to 3, so the row of 4 and 6 becomes the first one. Both lose
           // 100, while cell 8 behind them loses nothing.
           battle.keepEnemiesOn({4, 6, 8});
         },
     .lost = {100, 100, 0}},
};

// ---- Osk

const KitCase kOskCases[] = {
    {.name = "PassiveShieldsPileUpForTwoRounds",
     .script = "SK_H018_A1",
     .prepare =
         [](SkillBattle& battle) {
           battle.hero("SK_H018_A1", "SK_H018_Passive");
           // Rounds are short here because the shields come by rounds, and the check wants more
           // than one of them on him.
           battle.setup.constants.roundDuration = 4000;
         },
     .check = [](SkillBattle& battle) { EXPECT_EQ(battle.left().getHealth().getShield(), 100); }},
    {.name = "SecondCardsLateHitsLand", .script = "SK_H018_A2", .lost = {100, 0, 0, 0, 0, 0}},
    {.name = "ThirdCardShieldsByWhatItWorkedOut",
     .script = "SK_H018_A3",
     .lost = {100, 0, 0, 64, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_EQ(battle.left().getHealth().getShield(), 132); }},
    {.name = "PoisonMakesTheDazeCertain",
     .script = "SK_H018_A4",
     .prepare =
         [](SkillBattle& battle) {
           // The first enemy resists effects and has no poison. The one on cell 4 carries nine
           // layers, and he alone is dazed, though both are hit.
           battle.dataOf(kRight).attributes[kAttrUneffectrate] = 1;
           for (int i = 0; i < 9; ++i) battle.tag(battle.right(4), "POISON");
         },
     .lost = {100, 0, 0, 64, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kRight, "DAZE"), ElementsAre(0, 0, 0, 1, 0, 0)); }},
    {.name = "DebutFreezesBehindTheFrontWithTheRateThatItGains",
     .script = "SK_H018_A4_Debut",
     .prepare =
         [](SkillBattle& battle) {
           // Cell 5 is in the second row, behind the front. The enemy is alone, so the list of
           // stacks has a single entry.
           battle.keepEnemiesOn({5});
           battle.dataOf(kLeft).attributes[kAttrControlrate] = 4;
           battle.tag(battle.left(), "H011P");
         },
     .lost = {100},
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kRight, "FREEZE"), ElementsAre(1)); }},
    {.name = "DebutNeverFreezesInFront",
     .script = "SK_H018_A4_Debut",
     .prepare =
         [](SkillBattle& battle) {
           battle.keepEnemiesOn({3});
           // So high a rate would make even a tiny chance certain. No freeze therefore means that
           // the script doesn't try one on an enemy in the front row.
           battle.dataOf(kLeft).attributes[kAttrEffectrate] = 99;
         },
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kRight, "FREEZE"), ElementsAre(0)); }},
    {.name = "DebutStrikesNobodyWhenTheLastFallsInItsCutIn",
     .script = "SK_H018_A4_Debut",
     .prepare =
         [](SkillBattle& battle) {
           battle.keepEnemiesOn({3});
           // Stops in the middle of the cut-in and takes the last enemy's whole health of 1000.
           // The rest of the script then finds no target, and the battle must simply end.
           battle.run(2000);
           battle.hurt(battle.right(3), 1000);
         },
     .check = [](SkillBattle& battle) { EXPECT_TRUE(battle.simulator().isFinished()); }},
};

// ---- Noor

// The passive makes Noor's hits on enemies with a shield critical.
void sharpenNoor(SkillBattle& battle, int shieldedCell) {
  // Replaces whatever passives the fighter had, so that index 0 below is this one. The factor of 1
  // makes the critical hit certain. The shield comes last because it goes to a fighter in the
  // battle, who is made from the data.
  battle.dataOf(kLeft).skills.passive = {testSkill("SK_H023_Passive")};
  battle.dataOf(kLeft).skills.passive[0].args["PassiveFactor"] = 1;
  battle.shield(battle.right(shieldedCell), 10);
}

const KitCase kNoorCases[] = {
    {.name = "ABloodCurseDoesntChangeWhomSheServes",
     .script = "SK_H023_A4",
     .prepare =
         [](SkillBattle& battle) {
           FighterData& hero = battle.hero("SK_H023_A4");
           hero.sect = "SECT1";
           hero.tags = {"SECT1"};
           battle.dataOf(kLeft, 2).tags = {"SECT1"};
           battle.dataOf(kLeft, 3).tags = {"SECT6"};
           // Changes the sect of the fighter in the battle but not her tags. The buff must still
           // go to cell 2, who shares her first sect, and not to cell 3, whose sect she has now.
           battle.left().setSect("SECT6");
         },
     .check =
         [](SkillBattle& battle) {
           EXPECT_THAT(battle.stacks(kLeft, "H023CRITRATEUP"), ElementsAre(0, 1, 0, 0, 0, 0));
         }},
    {.name = "WithoutThePassiveAShieldSharpensNothing",
     .script = "SK_H023_A1",
     .prepare =
         [](SkillBattle& battle) {
           // The rate alone is without effect when the passive is missing: the blow stays at 100,
           // of which the shield takes 10, so 90 are lost.
           battle.dataOf(kLeft).attributes[kAttrShieldcritrate] = 1;
           battle.shield(battle.right(), 10);
         },
     .lost = {90, 0, 0, 0, 0, 0}},
    {.name = "ThirdCardStrikesAShieldTwiceAndStaysSharp",
     .script = "SK_H023_A3",
     .prepare = [](SkillBattle& battle) { sharpenNoor(battle, 2); },
     .lost = {100, 290, 150, 0, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_EQ(battle.stacks(battle.left(), "ShieldCrit"), 0); }},
    {.name = "UniqueKnowsOnlyTheMainTargetsDefenceAndShield",
     .script = "SK_H023_A4",
     .prepare =
         [](SkillBattle& battle) {
           // The third enemy's defence would halve the blow if it counted, but he loses the full
           // 100. The shield on cell 2 likewise only takes its 10 and brings no critical hit,
           // because neither of them is the main target.
           battle.dataOf(kRight, 3).attributes[kAttrDef] = 100;
           sharpenNoor(battle, 2);
         },
     .lost = {100, 90, 100, 0, 0, 0}},
    {.name = "HerOwnCriticalUniqueGivesAllFriendsRage",
     .script = "SK_H023_A1",
     .prepare =
         [](SkillBattle& battle) {
           // Two fighters get the same unique and full rage. The comparison gives the one on cell
           // 2 a critical rate of 1 and the one on cell 3 a rate of 0.
           for (int cell : {2, 3}) {
             FighterData& noor = battle.dataOf(kLeft, cell);
             noor.skills.unique = testSkill("SK_H023_A4");
             noor.rp = 1000;
             noor.attributes[kAttrCritrate] = cell == 2;
           }
           // One after the other, with 9000 ms before each so that the skill before is over. The
           // friend on cell 6 ends with 50 rage, the gift of one unique: the one that isn't
           // critical adds nothing, and neither does the script of the case, which is no unique.
           for (Name noor : {Name("a2"), Name("a3")}) {
             battle.run(9000);
             EXPECT_EQ(battle.send(kLeft, "ExertUnique", {.actor = noor}), "");
           }
         },
     .check = [](SkillBattle& battle) { EXPECT_EQ(battle.left(6).getRage().getRp(), 50); }},
    {.name = "HerRivalChangesBelowHalfAndThenGainsRage",
     .script = "SK_H023_A2_ZERO",
     .prepare =
         [](SkillBattle& battle) {
           // One point below half of the health, which is what brings on the change.
           battle.hero("SK_H023_A2_ZERO", "SK_H023_Transfigure").hp = 499;
           battle.dataOf(kLeft).skills.cards = {testSkill("SK_H023_A2_ZERO", 1000)};
           // The second pass also checks that the first card has brought no rage. The 100 at the
           // end must therefore have come later, from the cards after it.
           for (int card = 0; card < 2; ++card) {
             battle.run(8000);
             EXPECT_EQ(battle.left().getRage().getRp(), 0);
             EXPECT_EQ(battle.send(kLeft, "UseCard", {.actor = "a1", .idx = 1}), "");
           }
         },
     .check =
         [](SkillBattle& battle) {
           EXPECT_EQ(battle.left().getFigure().model, "Model_H223");
           EXPECT_EQ(battle.left().getRage().getRp(), 100);
         }},
};

// ---- Hayato

void makeMythHeroes(SkillBattle& battle) { battle.dataOf(kLeft, 1).tags = battle.dataOf(kLeft, 2).tags = {"MythHERO"}; }

// The settings are arguments of the script, and each case names those whose effect it looks at, so
// that the amounts can be told apart. With the fresh daze, for example, 0.2 raises the blow from
// 100 to 120, while the rage ends at 107 and so doesn't contain the 50.
const KitCase kHayatoCases[] = {
    {.name = "EntersTwiceShieldedAndStrikesWithIt",
     .script = "Myth_H005_A1",
     .settings = {{"atk_shield", 1}, {"shield_damage", 0.1}, {"Myth_M03_opbuff_10", 0.1}, {"energy_shield_pruv", 0.3}},
     .prepare = makeMythHeroes,
     .lost = {140, 0, 0, 0, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.shields(kLeft), ElementsAre(230, 100, 0, 0, 0, 0)); }},
    {.name = "AFreshDazeCountsForDamageButNotForRage",
     .script = "Myth_H005_A2",
     .settings = {{"energy_dizzy", 1}, {"dizzy_rage", 7}, {"Myth_M03_opbuff_7", 0.2}, {"Myth_M03_opbuff_9", 50}},
     .lost = {120, 0, 0, 0, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_EQ(battle.left().getRage().getRp(), 107); }},
    {.name = "ThirdCardShieldsHisColumnAndHardensHimAlone",
     .script = "Myth_H005_A3",
     .settings = {{"Myth_M03_opbuff_11", 0.05}},
     .prepare =
         [](SkillBattle& battle) {
           // The shield is his defence raised by his strength, 100 * 1.5 = 150. Cells 1 and 4
           // stand in one column and both get it, but the reflection is his alone.
           battle.dataOf(kLeft).attributes[kAttrDef] = 100;
           battle.dataOf(kLeft).attributes[kAttrEffectstrg] = 0.5;
         },
     .check =
         [](SkillBattle& battle) {
           EXPECT_THAT(battle.shields(kLeft), ElementsAre(150, 0, 0, 150, 0, 0));
           EXPECT_THAT(valueOf(battle.left(1), kAttrReflection), DoubleNear(0.05, 1e-6));
           EXPECT_EQ(valueOf(battle.left(4), kAttrReflection), 0);
         }},
    {.name = "UniqueAddsTheOldShieldAndTheMainTargetsDaze",
     .script = "Myth_H005_A4",
     .settings = {{"Myth_M03_opbuff_7", 1}, {"Unique_reflection", 0.1}, {"Unique_shield_pruv", 0.2}},
     .prepare =
         [](SkillBattle& battle) {
           // Both targets lose 280: the blow of 100 and the old shield of 40 make 140, which the
           // daze doubles. Only the first target is dazed, so his state must count for the second
           // one as well.
           makeMythHeroes(battle);
           battle.dataOf(kLeft).attributes[kAttrDef] = 100;
           // This must be on him before the unique, since the script reads the shield that he
           // brings and not the one that it gives.
           battle.shield(battle.left(), 40);
           battle.tag(battle.right(), "DAZE");
         },
     .lost = {280, 0, 0, 280, 0, 0},
     .check =
         [](SkillBattle& battle) {
           EXPECT_THAT(battle.shields(kLeft), ElementsAre(480, 80, 0, 0, 0, 0));
           EXPECT_THAT(valueOf(battle.left(), kAttrReflection), DoubleNear(0.35, 1e-6));
         }},
    {.name = "UniqueLevelsShieldsBothWays",
     .script = "Myth_H005_A4_Awaken",
     .settings = {{"Myth_M03_opbuff_2", 1}},
     .prepare =
         [](SkillBattle& battle) {
           makeMythHeroes(battle);
           battle.dataOf(kLeft, 3).tags = {"MythHERO"};
           // He has 200 himself and rises to the highest shield, 500. The third friend rises from
           // 50 to the 200 that he had before and not to his new 500, and whoever has more keeps
           // it.
           for (const auto& [cell, shield] : {std::pair(1, 200), {2, 500}, {3, 50}})
             battle.shield(battle.left(cell), shield);
         },
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.shields(kLeft), ElementsAre(500, 500, 200, 0, 0, 0)); }},
    {.name = "WeakensWhoAimsAtHimAndBlocksHarderWhenHurt",
     .script = "Myth_H005_A1",
     .settings = {{"BlockRate_AtkWeaken", 0.2}, {"hp_blockStrg", 0.5}},
     .prepare =
         [](SkillBattle& battle) {
           // A rate of 1 makes the block certain. The attacker's blow is weakened by 0.2 from 100
           // to 80 before it is halved.
           battle.dataOf(kLeft).attributes[kAttrBlockrate] = 1;
           battle.dataOf(kRight).skills.cards = {testSkill("SK_H015_A1", 1000)};
           // Lets the battle get going before the enemy plays his card, which must be accepted for
           // the case to mean anything.
           battle.run(5000);
           EXPECT_EQ(battle.send(kRight, "UseCard", {.actor = "b1", .idx = 1}), "");
         },
     .check =
         [](SkillBattle& battle) {
           EXPECT_EQ(battle.left().getHealth().getHp(), 960);  // 80, half of it blocked
           EXPECT_THAT(valueOf(battle.left(), kAttrBlockstrg), DoubleNear(0.12, 1e-6));
           // The weakening lasts only for the attack on him and leaves nothing on the attacker.
           EXPECT_EQ(valueOf(battle.right(), kAttrAtkrate), 0);
         }},
};

}  // namespace

// One parameterized test runs once for each hero's table. The prefix becomes part of the test's
// name, so a single kit can be picked by a filter, and equal case names in two tables wouldn't
// clash.
INSTANTIATE_TEST_SUITE_P(H005, KitTest, testing::ValuesIn(kHayatoCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H015, KitTest, testing::ValuesIn(kRufusCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H018, KitTest, testing::ValuesIn(kOskCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H023, KitTest, testing::ValuesIn(kNoorCases), nameOfKitCase);
