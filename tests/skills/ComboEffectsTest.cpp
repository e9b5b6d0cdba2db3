/*
 * Plays two cards in a real battle and compares the effect of the combo that they complete with
 * amounts worked out by hand. A case changes the fighters' data first, then plays, then reads
 * attributes, energy or health. Several cases let a fighter fall at a chosen moment, to see that
 * the effect doesn't choose him as its target.
 */
#include "tests/skills/PassiveCase.h"

namespace combo_effects {

using testing::Each;
using testing::ElementsAre;
constexpr Side kLeft = kBattleSideA, kRight = kBattleSideB;

// The left side's first fighter, with an effect strength of 0.5, completes a combo rule with a blow of 100 at the right
// side's first fighter. When a test looks at the outcome, the next card is already on its way.
struct ComboBattle : PassiveBattle {
  explicit ComboBattle(std::string_view effect) {
    // Keeps the next round out of the test, so that nothing that a new round brings gets into the
    // amounts.
    setup.constants.roundDuration = 1000000;
    a.comboEffectRules = {{"rule", {1}, testSkill(effect), {}}};
    dataOf(kLeft).attributes[kAttrEffectstrg] = 0.5;
  }
  void factor(const char* name, double value) { a.comboEffectRules[0].skill.args[name] = value; }
  // Waits 2000 ms, lets the fighters on cells 1 and 2 use a card each, and gives the effect time
  // to come. An empty answer from send means that the card was accepted.
  void play(int cardMs = 1800) {
    run(2000);
    for (int cell : {1, 2}) EXPECT_EQ(send(kLeft, "UseCard", {.actor = left(cell).getName(), .idx = 1}), "");
    run(cardMs);
  }
};

// The function is a plain pointer, so the lambdas in the table can't capture anything and get all
// they need from the battle.
struct ComboCase {
  const char* name;
  const char* effect;
  void (*play)(ComboBattle& battle);
};
// The test framework finds this by its name and prints the effect instead of the raw bytes of the
// case.
void PrintTo(const ComboCase& combo, std::ostream* out) { *out << combo.effect; }
class ComboEffectTest : public testing::TestWithParam<ComboCase> {};

TEST_P(ComboEffectTest, DoesWhatWasWorkedOutByHand) {
  ComboBattle battle(GetParam().effect);
  GetParam().play(battle);
}

const ComboCase kComboCases[] = {
    {"AFactorAboveItsStandardHelpsTheWholeTeam", "ComboEffect_Trigger_Normal_0002",
     [](ComboBattle& battle) {
       // The effect strength of 0.5 raises the factor: 0.6 * 1.5 = 0.9.
       battle.factor("comboFactor1", 0.6);
       battle.play();
       EXPECT_THAT(battle.values(kLeft, attributeFor(kAttrSkillhurt, kCard1Skill)), ElementsAre(0.9, 0, 0, 0, 0, 0));
       EXPECT_THAT(battle.values(kLeft, kAttrDefweaken), Each(0.12));
     }},
    {"TheRivalLosesEnergyAtOnceAndItComesHalfASecondLater", "ComboEffect_Trigger_Normal_0011",
     [](ComboBattle& battle) {
       // Reads both sides at one moment, since the loss and the gain of 1875 come half a second
       // apart.
       const auto energies = [&] {
         return std::pair(battle.logic().getPlayerA().getEnergy(), battle.logic().getPlayerB().getEnergy());
       };
       battle.play();
       EXPECT_EQ(energies(), std::pair(1000., 3000. - 1875));
       battle.run(500);
       EXPECT_EQ(energies(), std::pair(1000. + 1875, 3000. - 1875));
     }},
    {"TheWeakenedIsNobodyWhoHasJustFallen", "ComboEffect_Trigger_Normal_0009",
     [](ComboBattle& battle) {
       battle.dataOf(kLeft).skills.cards = {testSkill("SK_H047_A3", 1000)};
       // These five fall to the card. The values list only who still stands, hence a single one,
       // for cell 6.
       for (int cell = 1; cell <= 5; ++cell) battle.dataOf(kRight, cell).hp = 50;
       battle.play(2400);
       EXPECT_THAT(battle.values(kRight, kAttrAtkrate), ElementsAre(-0.3));
     }},
    {"TheStrongestIsNobodyWhoHasJustFallen", "ComboEffect_Trigger_Normal_0005",
     [](ComboBattle& battle) {
       battle.factor("comboFactor1", 0.65);
       // The strongest falls to the blow of 100, so the fighter on cell 4 is next. With the first
       // gone, he is third in the list.
       battle.dataOf(kRight).hp = 50;
       battle.dataOf(kRight).attributes[kAttrAtk] = 200;
       battle.dataOf(kRight, 4).attributes[kAttrAtk] = 150;
       battle.play();
       EXPECT_THAT(battle.values(kRight, attributeFor(kAttrSkillhurt, kUniqueSkill)), ElementsAre(0, 0, -0.12, 0, 0));
     }},
    {"TheHealedIsNobodyWhoAwaitsHisRevival", "ComboEffect_Trigger_Normal_0013",
     [](ComboBattle& battle) {
       battle.dataOf(kLeft, 3).skills.passive = {testSkill("SK_H102_Passive")};
       battle.dataOf(kLeft, 5).hp = 500;
       battle.play(1000);
       // He now has the least health of his side but isn't to be healed. The 1000 ms before and
       // the 800 after make up the usual 1800.
       battle.hurt(battle.left(3), 1e9);
       battle.run(800);
       EXPECT_EQ(battle.left(5).getHealth().getHp(), 620);
     }},
};
INSTANTIATE_TEST_SUITE_P(Skills, ComboEffectTest, testing::ValuesIn(kComboCases),
                         [](const auto& info) { return std::string(info.param.name); });

TEST(BackRowCards, PassOverWhoeverAwaitsHisRevival) {
  ComboBattle battle("ComboEffect_Trigger_Normal_0007");
  battle.dataOf(kLeft, 2).skills.cards = {testSkill("SK_H007_A3", 1000)};
  battle.keepEnemiesOn({1, 4});
  // The data is counted by fighter and not by cell: the second of those kept is the one who stands
  // on cell 4.
  battle.dataOf(kRight, 2).skills.passive = {testSkill("SK_H102_Passive")};
  battle.play(1000);
  battle.hurt(battle.right(4), 1e9);
  battle.run(4000);
  // Both cards have hit the fighter in front, 100 each, because the only one in the back row was
  // awaiting his revival.
  EXPECT_EQ(battle.right().getHealth().getHp(), 1000 - 2 * 100);
}

}  // namespace combo_effects
