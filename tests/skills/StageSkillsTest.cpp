/*
 * Tests the scripts that belong to stages: grounds that favour some fighters, bubbles, what the
 * fallen leave behind, and the blows of stage enemies. The tables feed PassiveTest and KitTest. A
 * passive case first changes the fighters' data and may then play; its first call that plays
 * starts the battle, so the changes have to come before it.
 */
#include "database/DataReader.h"
#include "tests/skills/PassiveCase.h"

namespace stage_skills {

using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;
constexpr Side kLeft = kBattleSideA, kRight = kBattleSideB;

// Has one value for each of the six cells, which presumes that nobody on the side has fallen.
std::vector<double> six(double value) { return std::vector<double>(6, value); }

// ---- grounds

// Gives the left side a combat, against a recommended one of 100, and its best hero a level. That hero stands on the
// last cell.
template <int kCombat, int kLevel>
void bringPower(PassiveBattle& battle) {
  // The numbers are template arguments because `PassiveCase::play` is a bare function pointer and
  // can't capture them. A combat of 150 against 100 means one and a half times the recommended
  // power.
  battle.a.combat = kCombat;
  battle.a.recommendCombat = 100;
  battle.dataOf(kLeft, 6).level = kLevel;
}

template <int... kSchools>
void comeFrom(PassiveBattle& battle) {
  int cell = 0;
  // The first school goes to cell 1, so `comeFrom<3, 3, 3, 3, 5, 5>` marks cells 1 to 4 with
  // "SECT3" and the last two with "SECT5".
  for (int school : {kSchools...}) battle.dataOf(kLeft, ++cell).tags = {Name::of("SECT" + std::to_string(school))};
}

// All fighters are men without a trait, except for a defender on the left and a heroine on the right.
void bringFavourites(PassiveBattle& battle) {
  for (const Side side : {kLeft, kRight})
    for (int cell = 1; cell <= 6; ++cell) {
      // Each fighter gets both values, so that no default can earn the bonus by chance.
      battle.dataOf(side, cell).gender = side == kRight && cell == 3 ? kFemale : kMale;
      battle.dataOf(side, cell).trait = side == kLeft && cell == 2 ? Name("TANK") : Name();
    }
}

const PassiveCase kGroundCases[] = {
    {"DefendersAreFavoured", "Env_FavourTank", bringFavourites, kAttrUnhurtrate, {0, 0.25, 0, 0, 0, 0}},
    {"TheRivalsHeroinesToo", "Env_FavourHeroines", bringFavourites, kAttrHurtrate, {}, {0, 0, 0.25, 0, 0, 0}},
    {"NothingWithoutARecommendation", "Env_PowerOver", justEnter, kAttrHurtrate},
    {"JustEnoughPower", "Env_PowerOver", bringPower<100, 29>, kAttrHurtrate, six(0.3)},
    {"HalfAsMuchAgain", "Env_PowerOver", bringPower<150, 60>, kAttrUnhurtrate, six(1)},
    {"BeginnersAreSpared", "Env_PowerOver", bringPower<97, 29>, kAttrHurtrate},
    {"TooWeakAt30", "Env_PowerOver", bringPower<72, 30>, kAttrHurtrate, {}, six(0.3)},
    {"TooWeakAt45", "Env_PowerOver", bringPower<72, 45>, kAttrHurtrate, {}, six(0.5)},
    {"TooWeakAt50", "Env_PowerOver", bringPower<72, 50>, kAttrHurtrate, {}, six(0.8)},
    {"SixSchools", "Env_SchoolAddition", comeFrom<1, 2, 3, 4, 7, 8>, kAttrAtkrate, six(0.18)},
    {"FourOfASchool", "Env_SchoolAddition", comeFrom<3, 3, 3, 3, 5, 5>, kAttrDefrate, six(0.15)},
    {"TheLastTwoSchoolsSideWithAny", "Env_SchoolAddition", comeFrom<2, 2, 2, 7, 8, 4>, kAttrAtkrate, six(0.2)},
    {"ThreeAndThree", "Env_SchoolAddition", comeFrom<1, 1, 1, 2, 2, 2>, kAttrAtkrate},
    {"ABonusReachesLatecomersAndNeverStacks", "ACM04_BURING", [](PassiveBattle& battle) { battle.replace(kLeft, 3); },
     kAttrBurninghurt, six(1)},
    {"AHerosBonusOnlyOnThePlayersSide",
     "ACM04_H009",
     [](PassiveBattle& battle) { battle.dataOf(kLeft, 2).tags = battle.dataOf(kRight, 2).tags = {"H009"}; },
     kAttrUneffectrate,
     {0, 9999, 0, 0, 0, 0}},
    {"ExactlyFourStars",
     "EnvSB_StageSP_A1",
     [](PassiveBattle& battle) {
       // The enemy with four stars and the friend with five must both come away empty.
       battle.dataOf(kLeft, 1).star = battle.dataOf(kRight, 1).star = 4;
       battle.dataOf(kLeft, 2).star = 5;
     },
     kAttrAtkrate,
     {0.2, 0, 0, 0, 0, 0}},
    {"TheLastQuality",
     "EnvSB_StageSP_A2",
     [](PassiveBattle& battle) {
       // 60 and 54 are ids in HeroQualityRate, which gives the quality that belongs to them. Just
       // the first earns the bonus.
       for (const auto& [cell, quality] : {std::pair(1, 60), {2, 54}})
         battle.dataOf(kLeft, cell).quality =
             DataReader::getRecordById("HeroQualityRate", quality)["Quality"].asInt32();
     },
     kAttrDefrate,
     {0.3, 0, 0, 0, 0, 0}},
    {"OnlyTheOwnUniqueBurnsAndOnce", "ACM05_H102",
     [](PassiveBattle& battle) {
       // Has to be set before `playUnique` starts the battle. The hero burns 0.25 * 1000 = 250 at
       // his own unique and keeps 750, while the friend's unique before it costs him nothing.
       battle.dataOf(kLeft).skills.passive[0].args["PassiveFactor"] = 0.25;
       battle.playUnique(kLeft, 2);
       battle.playUnique(kLeft);
       EXPECT_THAT(battle.healths(kLeft), ElementsAre(750, 1000, 1000, 1000, 1000, 1000));
     }},
};
INSTANTIATE_TEST_SUITE_P(Grounds, PassiveTest, testing::ValuesIn(kGroundCases), nameOfPassiveCase);

// ---- bubbles, and what the fallen leave

int countLines(PassiveBattle& battle, Side side) {
  int count = 0;
  for (BattleFighter& unit : battle.logic().getPlayer(side).getFightersInCellsOrder())
    count += static_cast<int>(battle.linesOf(unit).size());
  return count;
}

// Plays thirty cards within one round. The fighters may say only one line about it.
void talkUntilHushed(PassiveBattle& battle, const std::vector<double>& hushed) {
  battle.a.energy = {.base = 30000, .capacity = 30000};
  // Thirty plain blows take 3000, more than the usual 1000 health.
  battle.dataOf(kRight).hp = battle.dataOf(kRight).hpMax = 1e6;
  battle.run(100);
  // Lines spoken on entering are taken off, so that just the remark about the cards is counted.
  const int greetings = countLines(battle, kLeft);
  for (int card = 0; card < 30; ++card) battle.playCard(kLeft);
  EXPECT_EQ(countLines(battle, kLeft) - greetings, 1);
  EXPECT_EQ(battle.stacks(kLeft, "DamageBubble"), hushed);
}

const PassiveCase kStageCases[] = {
    {"TheSecondOfAQuarrelAnswersInTheGaps", "M14P01_Bub_M007_2",
     [](PassiveBattle& battle) {
       // A short run is enough, as a line is noted with its delay: here 4000 ms, and then 6000
       // more for each next one.
       battle.run(100);
       EXPECT_THAT(battle.linesOf(battle.left()),
                   ElementsAre("M14P01_Bub_M007_2_Desc1 4000", "M14P01_Bub_M007_2_Desc2 10000",
                               "M14P01_Bub_M007_2_Desc3 16000", "M14P01_Bub_M007_2_Desc4 22000"));
     }},
    {"AFriendSaysTheLine", "SK_Bub_M03P06_M006",
     [](PassiveBattle& battle) {
       battle.dataOf(kLeft, 3).tags = {"H050"};
       battle.run(100);
       EXPECT_THAT(battle.linesOf(battle.left(3)), ElementsAre("SK_Bub_M03P06_M006 0"));
       EXPECT_EQ(countLines(battle, kLeft), 1);
     }},
    {"AnEnemyAnswers", "SK_Bub_M06P06B01",
     [](PassiveBattle& battle) {
       battle.run(100);
       EXPECT_THAT(battle.linesOf(battle.left()), ElementsAre("SK_Bub_M06P06B01 100"));
       EXPECT_EQ(countLines(battle, kRight), 1);
     }},
    {"TheOnlyEnemySaysOneLineOfTwo", "ExM01P01_Bubble03",
     [](PassiveBattle& battle) {
       battle.b.waves[0].formation.resize(1);
       battle.fell(battle.left());
       EXPECT_THAT(battle.linesOf(battle.right()), ElementsAre("GoM01P01_Bubble03a 0"));
     }},
    {"OneRemarkHushesTheSpeaker", "Bub_Stage_Gold",
     [](PassiveBattle& battle) {
       talkUntilHushed(battle, {1, 0, 0, 0, 0, 0});
     }},
    {"OneRemarkHushesTheSide", "Bub_Stage_Food", [](PassiveBattle& battle) { talkUntilHushed(battle, six(1)); }},
    {"HisFallGivesFiveEnergy", "SK_StageSpEx_1",
     [](PassiveBattle& battle) {
       battle.fell(battle.left());
       // The side starts with 3000, and five points add 5000.
       EXPECT_EQ(battle.logic().getPlayerB().getEnergy(), 8000);
     }},
    {"HisFallRestoresHisFriends", "SK_StageSpGo_1",
     [](PassiveBattle& battle) {
       battle.dataOf(kLeft, 2).hp = 10;
       battle.fell(battle.left());
       EXPECT_THAT(battle.healths(kLeft), Each(1000));
     }},
    {"H050FleesAfterHisOwnSidesCombo", "M03P04_H050_A4",
     [](PassiveBattle& battle) {
       // The enemy's combo must not drive him away. His friend's combo does, and leaving takes a
       // while.
       battle.playCard(kRight);
       EXPECT_THAT(battle.healths(kLeft), SizeIs(6));
       battle.playCard(kLeft, 2);
       battle.run(2000);
       EXPECT_THAT(battle.healths(kLeft), SizeIs(5));
     }},
    {"H050FleesWhenLeftAlone", "M03P04_H050_A4",
     [](PassiveBattle& battle) {
       // Three fighters, so that one friend still stands after the first fall.
       battle.a.waves[0].formation.resize(3);
       // Taken now, since his events are read again after he has left the field.
       const BattleFighter& hero = battle.left();
       battle.fell(battle.left(2));
       EXPECT_THAT(battle.eventsOf(hero), testing::Not(testing::Contains("Left")));
       battle.fell(battle.left(3));
       battle.run(1000);
       EXPECT_THAT(battle.eventsOf(hero), testing::Contains("Left"));
     }},
};
INSTANTIATE_TEST_SUITE_P(Stages, PassiveTest, testing::ValuesIn(kStageCases), nameOfPassiveCase);

// ---- blows

const KitCase kBlowCases[] = {
    {.name = "TheBiteHitsThreeTimesAndBleeds", .script = "M03P01_M004_A1", .lost = {230 + 3 * 20, 0, 0, 0, 0, 0}},
    {.name = "OnlyTheFirstRushAtAnEnemyHeals",
     .script = "M03P04_H050_A4",
     .prepare =
         [](SkillBattle& battle) {
           // The rushes have one enemy to aim at, who loses 100 + 5 * 120 = 700 and survives.
           battle.b.waves[0].formation.resize(1);
           // Leaves room for healing. The end at 550 shows a single gain of 50.
           battle.dataOf(kLeft).hp = 500;
         },
     .lost = {100 + 5 * 120},
     .check = [](SkillBattle& battle) { EXPECT_EQ(battle.left().getHealth().getHp(), 550); }},
    {.name = "TheFlurryDrainsAFiftieth",
     .script = "Stage_H028_A4",
     .settings = {{"dmgFactor", Value::list({1, 4, 0})}},
     .lost = {400 + 20, 0, 0, 0, 0, 0},
     .check = [](SkillBattle& battle) { EXPECT_NEAR(battle.right().getAttributes()[kAttrDefrate], -0.05, 1e-5); }},
    {.name = "TheLongFlurryDealsTwoHalvesAndDrainsTenAttacksAtMost",
     .script = "Stage_H028_A4_2",
     .settings = {{"dmgFactor", Value::list({1, 8, 0})}},
     .prepare = [](SkillBattle& battle) { battle.dataOf(kRight).hp = battle.dataOf(kRight).hpMax = 1e6; },
     .lost = {800 + 1000, 0, 0, 0, 0, 0}},
    {.name = "TheBossStrikesAllAndGrowsOnce",
     .script = "StageSp_Boss_A4",
     .lost = six(400),
     .check = [](SkillBattle& battle) { EXPECT_EQ(battle.left().getBuffs().count({}), 1); }},
};
// A fiftieth of 1000 health is the 20 in the short flurry. Of 1e6 it would be 20000, so the 1000
// in the long one shows the limit of ten attacks of 100.
INSTANTIATE_TEST_SUITE_P(Stages, KitTest, testing::ValuesIn(kBlowCases), nameOfKitCase);

}  // namespace stage_skills
