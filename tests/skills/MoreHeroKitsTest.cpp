/*
 * Battle tests for the skill kits of eleven heroes, written as tables of cases. A case names a
 * skill script, may shape the battle in its prepare step, and then states the health the enemies
 * lose, a check on the units afterwards, or both. The tables are handed to the shared KitTest at
 * the end of the code, and one free-standing test covers uniques whose target is gone. Prepare
 * steps keep one order: first they write fighter data through dataOf or setup, then they touch
 * live units with tag, hurt, shield or run.
 */
#include "qel/battle/core/field/FormationSystem.h"
#include "tests/skills/SkillBattle.h"

namespace {

using testing::Each;
using testing::ElementsAre;
// Cells count from 1 with three to a row, so 1, 4 and 7 form a column. Lists such as stacks,
// shields and the expected losses follow cell order and hold just the units still standing: with
// enemies on 1, 5, 6 and 7, the second entry is cell 5.
constexpr Side kOurs = kBattleSideA, kTheirs = kBattleSideB;

// Returns a reference into the fighter's data, so the caller assigns through it. It has to be used
// before the units come into play.
double& ownRate(SkillBattle& battle, Attribute attribute) { return battle.dataOf(kOurs).attributes[attribute]; }
// 99 outweighs ordinary resistance but stays below the 100 that some cases give a target, which
// therefore still resists.
void makeEffectsCertain(SkillBattle& battle) { ownRate(battle, kAttrEffectrate) = 99; }
void makeEffectsFail(SkillBattle& battle) { ownRate(battle, kAttrEffectrate) = -1; }
// Reads the live unit, not the data it was made from. The attribute's name goes into the message
// because many cases share this one line, and its location would not tell them apart.
void expectRate(BattleFighter& unit, Attribute attribute, double value) {
  EXPECT_NEAR(unit.getAttributes()[attribute], value, 1e-5) << nameOf(attribute);
}
// Moves the script from the regular slot to the unique slot and fills rage to 1000, so that the
// case decides when it is cast. A case that wants another starting rage must set it after this
// call.
void useAsUnique(SkillBattle& battle, const char* script) {
  SkillsData& skills = battle.dataOf(kOurs).skills;
  skills.regular.reset();
  skills.unique = testSkill(script);
  battle.dataOf(kOurs).rp = 1000;
}
void fireUnique(SkillBattle& battle) { EXPECT_EQ(battle.send(kOurs, "ExertUnique", {.actor = "a1"}), ""); }

// Expected losses are counted from full health, so a unit that starts wounded brings its missing
// health into the figure.
const KitCase kKestrelCases[] = {
    {.name = "TwirlLowersResistanceWithABuffAndDeepensBleeding",
     .script = "SK_H047_A2",
     .prepare =
         [](SkillBattle& battle) {
           makeEffectsCertain(battle);
           battle.tag(battle.right(), "BLEEDING");
         },
     .check =
         [](SkillBattle& battle) {
           // Resistance starts at 0 and falls by 0.2, yet the effect is counted under BUFF.
           expectRate(battle.right(), kAttrUneffectrate, -0.2);
           EXPECT_EQ(battle.stacks(battle.right(), "BUFF"), 1);
           // One stack comes from prepare and one from the skill.
           EXPECT_EQ(battle.stacks(battle.right(), "BLEEDING"), 2);
         }},
    {.name = "UniqueBurnsWhoDoesNotResist",
     .script = "SK_H047_A4",
     .prepare =
         [](SkillBattle& battle) {
           makeEffectsCertain(battle);
           // Resistance 100 against effect rate 99: cell 3 takes the damage like the others but
           // does not burn, hence the 0 in third place.
           battle.dataOf(kTheirs, 3).attributes[kAttrUneffectrate] = 100;
         },
     .lost = {100, 100, 100, 100, 100, 100},
     .check =
         [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kTheirs, "BURNING"), ElementsAre(1, 1, 0, 1, 1, 1)); }},
    {.name = "PlainThirdCardKeepsToAColumn", .script = "SK_H047_A3_ZERO", .lost = {100, 0, 0, 100, 0, 0}},
};

const KitCase kKorimaCases[] = {
    {.name = "WindUpCountsAtOnceAndSlowsTheHurtLess",
     .script = "SK_H049_A3",
     .prepare =
         [](SkillBattle& battle) {
           makeEffectsCertain(battle);
           // Health drops to 600 while the maximum stays at 1000. The expected 510 is therefore
           // 400 already missing plus 110 from the skill.
           battle.dataOf(kTheirs).hp = 600;
           battle.run(5000);
           // Checked inside prepare because the value wanted is the one at 5000, not the one left
           // when the case is over.
           expectRate(battle.right(), kAttrRprecvrate, -0.3);
         },
     .lost = {510, 0, 0, 0, 0, 0}},
    {.name = "EachNeighbourShakesOnceAndTheTargetResistsForAll",
     .script = "SK_H049_A4",
     .prepare =
         [](SkillBattle& battle) {
           makeEffectsCertain(battle);
           // The front target alone gets the resistance, yet no enemy is dazed: its resistance
           // decides for the whole side. ATKDOWN still lands once on everybody.
           battle.dataOf(kTheirs).attributes[kAttrUneffectrate] = 100;
         },
     .lost = {140, 160, 140, 140, 160, 140},
     .check =
         [](SkillBattle& battle) {
           EXPECT_THAT(battle.stacks(kTheirs, "ATKDOWN"), Each(1));
           EXPECT_THAT(battle.stacks(kTheirs, "DAZE"), Each(0));
         }},
    {.name = "NobodyShakesALoneEnemy",
     .script = "SK_H049_A4",
     .prepare = [](SkillBattle& battle) { battle.keepEnemiesOn({2}); },
     .lost = {100},
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kTheirs, "ATKDOWN"), Each(0)); }},
    {.name = "AwakenedDebutEchoesTwice",
     .script = "SK_H049_A4_AwakeDebut",
     .prepare = makeEffectsCertain,
     .lost = {220, 280, 220, 220, 280, 220}},
};

// The health is a template argument so that an instance such as woundHindmost<600> is a plain
// function and can stand as a prepare step by itself. The maximum is left alone, which makes the
// difference count as missing health.
template <int kHp>
void woundHindmost(SkillBattle& battle) {
  battle.dataOf(kTheirs, 4).hp = kHp;
}
// The length of the shield list serves as a head count; the shield values do not matter.
void expectStanding(SkillBattle& battle, size_t count) { EXPECT_EQ(battle.shields(kTheirs).size(), count); }

const KitCase kIrisCases[] = {
    {.name = "CoverHoldsUntilARoundEndsWithoutAFriendInFront",
     .script = "SK_H107_A1",
     .prepare =
         [](SkillBattle& battle) {
           // The passive sits on cell 4, directly behind the friend on cell 1 who keeps the cover
           // up.
           battle.dataOf(kOurs, 4).skills.passive = {testSkill("SK_H107_Passive")};
           // The round length has to be set before the first run. At 4000, running to 7000 passes
           // one round end and leaves the next one still to come.
           battle.setup.constants.roundDuration = 4000;
           battle.run(7000);
           // A round has ended, but the friend in front was alive, so the cover still absorbs the
           // whole blow.
           EXPECT_EQ(battle.hurt(battle.left(4), 100).eft, 0);
           EXPECT_THAT(battle.stacks(kTheirs, "SILENCE"), testing::Contains(1).Times(1));
           // Fells the friend in front. The cover should go at the next round end, after which the
           // same blow of 100 costs its full amount.
           battle.hurt(battle.left(1), 1000);
         },
     .check = [](SkillBattle& battle) { EXPECT_EQ(battle.hurt(battle.left(4), 100).eft, 100); }},
    {.name = "HushSilencesTheHindmost",
     .script = "SK_H107_A3",
     .prepare =
         [](SkillBattle& battle) {
           // One enemy in each row of a column: the list has three entries and cell 7 is the last.
           battle.keepEnemiesOn({1, 4, 7});
         },
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kTheirs, "SILENCE"), ElementsAre(0, 0, 1)); }},
    {.name = "WithoutABackRowNobodyIsSilenced",
     .script = "SK_H107_A3",
     .prepare =
         [](SkillBattle& battle) {
           battle.keepEnemiesOn({1, 2});
         },
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kTheirs, "SILENCE"), Each(0)); }},
    {.name = "UniqueGrowsWithWounds",  // takes 100 and 0.6 of the 400 missing health; nine blows round it off
     .script = "SK_H107_A4",
     .prepare = woundHindmost<600>,
     .check = [](SkillBattle& battle) { EXPECT_NEAR(battle.right(4).getHealth().getHp(), 260, 5); }},
    {.name = "HerFanFinishesOffBelowThreeTenths",
     .script = "SK_H107_A4",
     .prepare =
         [](SkillBattle& battle) {
           woundHindmost<600>(battle);
           // The tag is what switches the finishing on. The unique leaves the target at about 260
           // of 1000, below three tenths, and without the tag it stays there, as the case before
           // this one shows.
           battle.tag(battle.left(), "EQUIPURH107");
         },
     .check = [](SkillBattle& battle) { expectStanding(battle, 5); }},
    {.name = "BossesSurviveIt",
     .script = "SK_H107_A4",
     .prepare =
         [](SkillBattle& battle) {
           woundHindmost<1>(battle);
           // Even at 1 health the tagged target remains, so all six enemies are counted.
           battle.dataOf(kTheirs, 4).tags = {"H007NOKILL"};
         },
     .check = [](SkillBattle& battle) { expectStanding(battle, 6); }},
    {.name = "ExecutionIsNotReflected",
     .script = "SK_H107_A4",
     .prepare =
         [](SkillBattle& battle) {
           woundHindmost<1>(battle);
           // With half of the damage reflected, anything returned by the finishing blow would push
           // the striker below the 991 expected here.
           battle.dataOf(kTheirs, 4).attributes[kAttrReflection] = 0.5;
         },
     .check =
         [](SkillBattle& battle) {
           expectStanding(battle, 5);
           EXPECT_EQ(battle.left().getHealth().getHp(), 1000 - 9);  // one point for each blow before the last
         }},
    {.name = "AwakenedFormInspiresAllAlike",
     .script = "SK_H107_A4_Awaken",
     .check = [](SkillBattle& battle) { expectRate(battle.left(6), kAttrEffectstrg, 0.14); }},
};

const KitCase kEmericCases[] = {
    {.name = "PassiveFollowsEachFriendsCriticalRate",
     .script = "SK_H039_A1",
     .prepare =
         [](SkillBattle& battle) {
           // The hero call must come first, since it fills the passive list whose first entry is
           // changed here. It returns the battle's own data, so the new factor reaches the
           // fighter.
           battle.hero("SK_H039_A1", "SK_H039_Passive").skills.passive[0].args["PassiveFactor"] = -0.1;
           // The second friend gets a critical rate of his own and is the one checked, which shows
           // that the passive reads each friend and not just its owner.
           battle.dataOf(kOurs, 2).attributes[kAttrCritrate] = 0.4;
         },
     .check = [](SkillBattle& battle) { expectRate(battle.left(2), kAttrBlockrate, 0.06); }},
    {.name = "UniqueShieldsHisColumnByHalfOfItsDamage",  // half of 165 damage; shields on cell 4 are doubled
     .script = "SK_H039_A4",
     .prepare = [](SkillBattle& battle) { battle.dataOf(kOurs, 4).attributes[kAttrShieldrate] = 1; },
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.shields(kOurs), ElementsAre(82, 0, 0, 165, 0, 0)); }},
    {.name = "ACriticalBlowMakesItFiveTimes",
     .script = "SK_H039_A4",
     .prepare =
         [](SkillBattle& battle) {
           // One enemy is left so that 1000 minus the side's health is exactly the damage dealt.
           battle.keepEnemiesOn({4});
           ownRate(battle, kAttrCritrate) = 9;
         },
     .check =
         [](SkillBattle& battle) {
           // Measured against the actual damage, so the expectation does not depend on how much a
           // critical blow adds.
           EXPECT_EQ(battle.left().getHealth().getShield(), 5 * (1000 - battle.healthOfRight()));
         }},
    {.name = "DebutDazesABurningEnemyDrainedOfRage",
     .script = "SK_H039_A4_Debut",
     .prepare =
         [](SkillBattle& battle) {
           makeEffectsCertain(battle);
           ownRate(battle, kAttrDef) = 50;
           ownRate(battle, kAttrShieldhurtrate) = 0.5;
           // Rage and attributes are data and are set first; the tags below go onto live units.
           battle.dataOf(kTheirs).rp = 500;
           battle.tag(battle.right(), "BURNING");
           battle.tag(battle.left(), "H025P");
         },
     .lost = {200, 0, 0, 0, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_EQ(battle.stacks(battle.right(), "DAZE"), 1); }},
};

const KitCase kDunstanCases[] = {
    {.name = "FiresOnTheTargetShieldTheTeam",  // 2 fires * 50 defence * 1.2 * (1 + 2 * 0.5 effect strength)
     .script = "SK_H048_A4",
     .prepare =
         [](SkillBattle& battle) {
           ownRate(battle, kAttrDef) = 50;
           ownRate(battle, kAttrEffectstrg) = 0.5;
           // Prepare lays one fire only, so the second one in the sum has to come from the cast.
           battle.tag(battle.right(1), "BURNING");
         },
     .lost = {100, 0, 0, 100, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.shields(kOurs), Each(240)); }},
    {.name = "AwakenedFormHealsEveryFourSeconds",  // three times 50 defence * 0.2, doubled by `kAttrBecuredrate`
     .script = "SK_H048_A4_Awaken",
     .prepare =
         [](SkillBattle& battle) {
           ownRate(battle, kAttrDef) = 50;
           // Starting at 500 leaves room for the cure. One pulse is 50 * 0.2 = 10, doubled to 20,
           // and three of them give 560.
           battle.dataOf(kOurs, 2).hp = 500;
           battle.dataOf(kOurs, 2).attributes[kAttrBecuredrate] = 1;
         },
     .check =
         [](SkillBattle& battle) {
           EXPECT_THAT(battle.shields(kOurs), Each(50));
           EXPECT_EQ(battle.left(2).getHealth().getHp(), 560);
         }},
};

const KitCase kTomasCases[] = {
    {.name = "BeingStruckUnderControlNeverDoublesHisDefence",
     .script = "SK_H105_A1",
     .prepare =
         [](SkillBattle& battle) {
           // His own regular skill is removed so that he only receives blows; the front enemy gets
           // one to strike him with.
           battle.hero("SK_H105_A1", "SK_H105_Passive").skills.regular.reset();
           battle.dataOf(kTheirs).skills.regular = testSkill("SK_H105_A1");
           battle.tag(battle.left(), "CONTROL");
         },
     .check =
         [](SkillBattle& battle) {
           // The stack proves that the effect for being under control did arrive, and the rate of
           // 0.1 that it brought no second helping of defence.
           EXPECT_EQ(battle.stacks(battle.left(), "H026PDEFUPCONTROL"), 1);
           expectRate(battle.left(), kAttrDefrate, 0.1);
         }},
    {.name = "UniqueDazesARowAndBlocks",
     .script = "SK_H105_A4",
     .prepare = makeEffectsCertain,
     .lost = {100, 100, 100, 0, 0, 0},
     .check =
         [](SkillBattle& battle) {
           EXPECT_THAT(battle.stacks(kTheirs, "DAZE"), ElementsAre(1, 1, 1, 0, 0, 0));
           expectRate(battle.left(), kAttrBlockrate, 0.2);
         }},
};

const KitCase kVesnaCases[] = {
    {.name = "BackstabFindsTheNearestBehindTheFront",
     .script = "SK_H053_A3",
     .prepare =
         [](SkillBattle& battle) {
           // Cell 1 is the front, so the search begins behind it and cell 5 is nearer than 6 or 7.
           battle.keepEnemiesOn({1, 5, 6, 7});
           // Of our six, the one given this sect is the one expected to receive ATKUP.
           battle.dataOf(kOurs, 2).sect = "SECT2";
         },
     .lost = {0, 100, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kOurs, "ATKUP"), ElementsAre(0, 1, 0, 0, 0, 0)); }},
    {.name = "BackstabComesBackUnderItsOwnId",
     .script = "SK_H053_A3",
     .prepare =
         [](SkillBattle& battle) {
           makeEffectsCertain(battle);
           SkillsData& skills = battle.dataOf(kOurs).skills;
           // Replaces the whole skill set, so the card is the fighter's only skill and nothing
           // else can occupy him.
           skills = {.cards = {testSkill("SK_H053_A3", 1000)}};
           skills.cards[0].id = "S_H053_3";
           battle.run(2000);
           // Card numbers start at 1 in the command and in getCard, while the data vector starts
           // at 0.
           EXPECT_EQ(battle.send(kOurs, "UseCard", {.actor = "a1", .idx = 1}), "");
           battle.run(1500);
           const SkillCardWindow& cards = battle.left().getCardWindow();
           // The two readings enclose the moment of release: still locked 1500 after use, free
           // again by 1800.
           EXPECT_NE(cards.getCard(1)->status, CardStatus::kCSNormal);
           battle.run(300);  // the card is locked until the run is over
           EXPECT_EQ(cards.getCard(1)->status, CardStatus::kCSNormal);
         }},
    {.name = "UniquePoisonsTheCleanAndPaysForKills",
     .script = "SK_H053_A4",
     .prepare =
         [](SkillBattle& battle) {
           // The unit on cell 6 dies from the blow and leaves the lists, so five entries remain
           // and the last two are cells 4 and 5.
           battle.dataOf(kTheirs, 6).hp = 1;
           battle.tag(battle.right(4), "POISON");
         },
     .lost = {0, 0, 0, 110, 100},
     .check =
         [](SkillBattle& battle) {
           // Cell 4 was poisoned beforehand and takes 110 instead of 100, but gains no second
           // stack. Cell 5 was clean and gets its first.
           EXPECT_THAT(battle.stacks(kTheirs, "POISON"), ElementsAre(0, 0, 0, 1, 1));
           EXPECT_EQ(battle.left().getRage().getRp(), 300);
         }},
    {.name = "UniqueDoesNothingWhenTheFirstOfTheRowHasFallen",
     .script = "SK_H053_A4_Awaken",
     .prepare =
         [](SkillBattle& battle) {
           battle.run(1500 + 1500 + 500);
           // Fells the first of the second row after the cast has begun but before it takes
           // effect; the five survivors must show neither damage nor debuffs.
           battle.hurt(battle.right(4), 1000);
         },
     .lost = {0, 0, 0, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kTheirs, "DEBUFF"), Each(0)); }},
};

const KitCase kLieselCases[] = {
    {.name = "PassiveNeedsNoPotentials",
     .script = "SK_H033_A1",
     .prepare = [](SkillBattle& battle) { battle.hero("SK_H033_A1", "SK_H033_Passive"); },
     .check = [](SkillBattle& battle) { expectRate(battle.left(6), kAttrRprecvrate, 0.05); }},
    {.name = "SecondPotentialDoublesIt",
     .script = "SK_H033_A1",
     .prepare =
         [](SkillBattle& battle) {
           // Entries are levels by position, so this sets the second potential to 1. The rate goes
           // from 0.05, as with an empty list, to 0.1.
           battle.hero("SK_H033_A1", "SK_H033_Passive").heroPotentialList = {0, 1};
         },
     .check = [](SkillBattle& battle) { expectRate(battle.left(6), kAttrRprecvrate, 0.1); }},
    {.name = "FourFiresBringRetribution",  // 100 on full rage, then three times 30 health and 200 rage
     .script = "SK_H033_A4_Awaken",
     .prepare =
         [](SkillBattle& battle) {
           battle.keepEnemiesOn({1});
           battle.dataOf(kTheirs).rp = 1000;
           battle.dataOf(kOurs, 3).sect = "SECT5";
           // Two fires are laid here and the cast has to bring the rest. The loss is then 100 + 3
           // * 30 = 190, and rage falls from 1000 by 3 * 200 to 400.
           for (int i = 0; i < 2; ++i) battle.tag(battle.right(), "BURNING");
         },
     .lost = {190},
     .check =
         [](SkillBattle& battle) {
           EXPECT_EQ(battle.right().getRage().getRp(), 400);
           EXPECT_THAT(battle.stacks(kOurs, "EFFECTSTRGUPB"), ElementsAre(0, 0, 1, 0, 0, 0));
         }},
    {.name = "PyreHurtsTheCalmMore",
     .script = "SK_H033_A4_Awaken",
     .prepare =
         [](SkillBattle& battle) {
           battle.run(6000);
           // The health of six enemies at 1000 each is taken together, so 6000 less two blows of
           // 115.
           EXPECT_NEAR(battle.healthOfRight(), 6000 - 2 * 115, 2);
         }},
};

// A hurt rate of 1 on the front enemy makes shares easy to read: a theft of 0.05 shows as 0.95 on
// him and 0.05 on the thief.
void giveTargetRates(SkillBattle& battle) { battle.dataOf(kTheirs).attributes[kAttrHurtrate] = 1; }

const KitCase kMalikCases[] = {
    {.name = "UniqueStealsAndBurnsWithoutTheTag",  // four blows of 26, then six times 10 + 50
     .script = "SK_H228_A4",
     .prepare = giveTargetRates,
     .lost = {104 + 360, 0, 0, 0, 0, 0},
     .check =
         [](SkillBattle& battle) {
           expectRate(battle.left(), kAttrHurtrate, 0.05);
           expectRate(battle.right(), kAttrHurtrate, 0.95);
           EXPECT_EQ(battle.stacks(battle.right(), "BURNING"), 0);
         }},
    {.name = "TitheTakesTheTargetsMeasureFromEach",
     .script = "SK_H228_A5",
     .prepare = giveTargetRates,
     .check =
         [](SkillBattle& battle) {
           expectRate(battle.left(), kAttrHurtrate, 0.2);
           // Cell 4 started at 0 and still loses 0.1. The amount is a tenth of the front target's
           // 1, not of the victim's own rate.
           expectRate(battle.right(4), kAttrHurtrate, -0.1);
         }},
    {.name = "DeathlessFormMakesTheTargetPayForAll",
     .script = "M16P01_H228_A4",
     .prepare = giveTargetRates,
     .check =
         [](SkillBattle& battle) {
           // The front target pays 0.2 in total, and the stacks below show him with three DEFDOWN
           // against one on cell 4.
           expectRate(battle.right(1), kAttrHurtrate, 0.8);
           EXPECT_THAT(battle.stacks(kTheirs, "DEFDOWN"), ElementsAre(3, 0, 0, 1, 0, 0));
           // 5000 is far more than his health, so a false result means that death itself is being
           // held off.
           EXPECT_FALSE(battle.hurt(battle.left(), 5000).deadly);
         }},
    {.name = "LastFormRisesToHisOldFoe",
     .script = "M16P06_H228_A4",
     .prepare = [](SkillBattle& battle) { battle.dataOf(kTheirs, 5).tags = {"H001"}; },
     .check = [](SkillBattle& battle) { expectRate(battle.left(), kAttrDefrate, 0.1); }},
};

const KitCase kLotteCases[] = {
    {.name = "ThirdCardSurelyDazesAFullSide",
     .script = "SK_H042_A3",
     .prepare = [](SkillBattle& battle) { ownRate(battle, kAttrEffectrate) = -0.89; },
     .lost = {100, 0, 0, 64, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_THAT(battle.stacks(kTheirs, "DAZE"), ElementsAre(1, 0, 0, 1, 0, 0)); }},
    {.name = "UniqueDoublesOnThoseDazedBefore",
     .script = "SK_H042_A4",
     .prepare =
         [](SkillBattle& battle) {
           // The skill's own dazes must miss here, or the other enemies would take double damage
           // too.
           makeEffectsFail(battle);
           battle.tag(battle.right(2), "DAZE");
         },
     .lost = {100, 200, 100, 100, 100, 100}},
    {.name = "AndOnThoseThatItDazes",
     .script = "SK_H042_A4",
     .prepare = makeEffectsCertain,
     .lost = {200, 200, 200, 200, 200, 200}},
    {.name = "AwakenedFormPiercesTooLate",
     .script = "SK_H042_A4_Awaken",
     .prepare = [](SkillBattle& battle) { battle.dataOf(kTheirs, 2).attributes[kAttrDef] = 100; },
     .lost = {100, 50, 100, 0, 0, 0}},
};

const KitCase kFreyaCases[] = {
    {.name = "PaybackAddsHerLossesInWholeFifthsAndHeals",  // she loses 100 to a skill, which counts as 200
     .script = "SK_H102_A4",
     .prepare =
         [](SkillBattle& battle) {
           useAsUnique(battle, "SK_H102_A4");
           battle.dataOf(kTheirs).skills.regular = testSkill("SK_H105_A1");
           // Long enough for the enemy's skill to strike her once, for the 100 that does count.
           battle.run(5000);
           // Her health is now 1000 - 100 - 300 = 600, to which the cure adds about 90. The target
           // loses the plain 100 plus the 200 of payback.
           battle.hurt(battle.left(), 300);  // between skills: not counted
           fireUnique(battle);
         },
     .lost = {300, 0, 0, 0, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_NEAR(battle.left().getHealth().getHp(), 600 + 90, 6); }},
    {.name = "SheGetsUpOnceWithAllHerHealthToPayBack",
     .script = "SK_H102_A4",
     .prepare =
         [](SkillBattle& battle) {
           battle.hero("SK_H102_A4", "SK_H102_Passive");
           useAsUnique(battle, "SK_H102_A4");
           // Must follow useAsUnique, which sets 1000. She starts without rage, so her unique
           // cannot go off before the fall.
           battle.dataOf(kOurs).rp = 0;
           // The maximum is raised together with the health, as losses are counted from it. An
           // enemy with 1000 would not survive the 1100.
           battle.dataOf(kTheirs).hp = battle.dataOf(kTheirs).hpMax = 5000;
           battle.run(2000);
           battle.hurt(battle.left(), 1000);
           // The blow was dealt directly, so the sweep for the dead is called by hand; it is what
           // lets the revival begin.
           battle.context().formationSystem->excludeDeadFighters();
           battle.run(5000);
           // Back at half of her health with the REVIVAL mark used up, which is why she can rise
           // just once.
           EXPECT_EQ(battle.left().getHealth().getHp(), 500);
           EXPECT_EQ(battle.stacks(battle.left(), "REVIVAL"), 0);
           fireUnique(battle);
         },
     .lost = {1100, 0, 0, 0, 0, 0}},
    {.name = "BreakerHitsShieldsHarderAndRalliesBetweenItsBlows",  // 130 less the shield's 10, and 110
     .script = "SK_H102_A4_Awaken",
     .prepare = [](SkillBattle& battle) { battle.shield(battle.right(), 10); },
     .lost = {120, 0, 0, 110, 0, 0}},
    {.name = "PlainUniqueHealsTheFirstRow",  // heals 2.5 * 100 attack + 150
     .script = "SK_H102_A4_ZERO",
     .settings = {{"cureFactor2", 150}},
     .prepare = [](SkillBattle& battle) { battle.dataOf(kOurs, 2).hp = battle.dataOf(kOurs, 5).hp = 100; },
     .lost = {0, 0, 0, 0, 0, 0},
     .check =
         [](SkillBattle& battle) {
           EXPECT_EQ(battle.left(2).getHealth().getHp(), 500);
           EXPECT_EQ(battle.left(5).getHealth().getHp(), 100);
         }},
};

}  // namespace

// These uniques choose their victim after the cut-in, when the only enemy has fallen.
TEST(HeroSkills, AUniqueThatFindsNobodyLeftStrikesNobodyAndEnds) {
  // A new battle is built for each script, and the trace names the script that failed.
  for (const char* script : {"SK_H007_A4", "SK_H053_A4", "SK_H053_A4_Awaken", "SK_H107_A4"}) {
    SCOPED_TRACE(script);
    SkillBattle battle;
    useAsUnique(battle, script);
    // Has to come before the wave is copied, so that the next wave also holds a single enemy on
    // cell 4.
    battle.keepEnemiesOn({4});
    // The second wave keeps the battle going after the fall and supplies a fresh enemy whom the
    // pending unique could wrongly strike.
    battle.b.waves.push_back(battle.b.waves[0]);
    battle.b.waves[1].formation[0].fighter.id = "next";
    battle.run(2000);
    fireUnique(battle);
    // Only 200 after the order, so the enemy falls during the cut-in, before the victim is chosen.
    battle.run(200);
    battle.hurt(battle.right(4), 1000);
    battle.context().formationSystem->excludeDeadFighters();
    battle.run(15000);
    // The newcomer must be untouched, and the skill must have ended exactly once instead of
    // hanging or closing twice.
    EXPECT_EQ(battle.healthOfRight(), 1000);
    EXPECT_THAT(battle.eventsOf(battle.left()), testing::Contains("EndSkill").Times(1));
  }
}

// A table without a line here is never run. Case names become test names, so they must be unique
// within a table and hold only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(H033, KitTest, testing::ValuesIn(kLieselCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H039, KitTest, testing::ValuesIn(kEmericCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H042, KitTest, testing::ValuesIn(kLotteCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H047, KitTest, testing::ValuesIn(kKestrelCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H048, KitTest, testing::ValuesIn(kDunstanCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H049, KitTest, testing::ValuesIn(kKorimaCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H053, KitTest, testing::ValuesIn(kVesnaCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H102, KitTest, testing::ValuesIn(kFreyaCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H105, KitTest, testing::ValuesIn(kTomasCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H107, KitTest, testing::ValuesIn(kIrisCases), nameOfKitCase);
INSTANTIATE_TEST_SUITE_P(H228, KitTest, testing::ValuesIn(kMalikCases), nameOfKitCase);
