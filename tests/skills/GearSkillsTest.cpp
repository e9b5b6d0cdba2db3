/*
 * Runs the passive skills of equipment and souls in small battles and compares the attributes that
 * they leave behind. A case names a script, a function that plays the scene, an attribute and the
 * values expected on the left and then on the right side. The script belongs to the left side's
 * first fighter. Scenes change data before the first call that lets time pass or touches a
 * fighter, and some check health, shields or rage on the way. Two tables feed the same
 * parameterized test, which is defined with PassiveCase.
 */
#include "tests/skills/PassiveCase.h"

namespace gear_skills {

using testing::Each;
using testing::ElementsAre;
constexpr Side kLeft = kBattleSideA, kRight = kBattleSideB;

// One value for each of the six cells, the owner's first. It fits only while nobody on that side
// is missing, because the fallen drop out of the lists.
std::vector<double> ownerHas(double value) { return {value, 0, 0, 0, 0, 0}; }
std::vector<double> allHave(double value) { return std::vector<double>(6, value); }

FighterData& owner(PassiveBattle& battle) { return battle.dataOf(kLeft); }
// Changes the owner's first passive, which is the script of the case. A factor of 1 is often set
// so that an effect surely comes.
void set(PassiveBattle& battle, const char* setting, double value) {
  owner(battle).skills.passive[0].args[setting] = value;
}
// The revival must be on him before he falls, or he would stay down. The 3000 ms give him time to
// rise.
void reviveOwner(PassiveBattle& battle) {
  battle.apply(battle.left(), {.effects = {revivalEffect(0, 1)}});
  battle.fell(battle.left());
  battle.run(3000);
}

// Sets the health of the script's owner, who then takes a blow of 100.
template <int kHp>
void hitAt(PassiveBattle& battle) {
  // The health is a template argument because the tables hold plain function pointers: each
  // hitAt<...> is a function of its own, with its number built in.
  owner(battle).hp = kHp;
  battle.playCard(kRight);
}

// Full health is 1000, and these SSR pieces look at the health after the blow of 100. From 500 it
// leaves 400, exactly 40%, which isn't below the limit; from 499 it leaves 399, which is. In the
// same way 700 ends at 60% and 690 under it. Cases with an attribute but no values are those in
// which nothing of the buff may show.
const PassiveCase kEquipmentCases[] = {
    {"NoLastStandAtFortyPercent", "SK_Equip_SSR_1", hitAt<500>, kAttrHurtrate},
    {"LastStandBelowIt", "SK_Equip_SSR_8", hitAt<499>, kAttrUnhurtrate, ownerHas(0.025)},
    {"OwnSkillsAndThoseAtOthersAreNoHits", "SK_Equip_UR_4",
     [](PassiveBattle& battle) {
       // His health is low enough for a hit to matter, so the attribute stays empty only if
       // neither his own card nor a card at somebody else counts as a hit.
       owner(battle).hp = 300;
       battle.playCard(kLeft);
       battle.run(2000);
       // Turns the enemies to cell 2, so that the next card misses the owner.
       EXPECT_EQ(battle.send(kRight, "SwitchTarget", {.cellNo = 2}), "");
       battle.playCard(kRight, 2);
     },
     kAttrAbsorption},
    {"StillFreshAtSixtyPercent", "SK_Equip_SSR_4", hitAt<700>, kAttrHurtrate, ownerHas(0.025)},
    {"BothBuffsGoBelowIt", "SK_Equip_SSR_7", hitAt<690>, kAttrUnhurtrate},
    {"NoHardeningWhenWell", "SK_Equip_UR_8", hitAt<1000>, kAttrUnhurtrate},
    {"HardeningWhenPoisoned", "SK_Equip_UR_8",
     [](PassiveBattle& battle) {
       // At full health only the poison can bring the hardening; the case before shows that the
       // blow alone doesn't.
       battle.tag(battle.left(), "POISON");
       battle.playCard(kRight);
     },
     kAttrUnhurtrate, ownerHas(0.075)},
    {"TwoOfOneAuraCountOnceAndSurviveDispels", "SK_Equip_UR_20",
     [](PassiveBattle& battle) {
       // A second wearer of the same piece would double the aura to 0.075 if the two added up. The
       // dispel then tries to take it from the owner.
       battle.dataOf(kLeft, 2).skills.passive = owner(battle).skills.passive;
       battle.run(100);
       battle.buffs().dispelBuffsOnTarget(battle.left(), "BUFF", {}, 0);
     },
     kAttrCritrate, allHave(0.0375)},
    {"AnAuraForOneSpeciality",
     "SK_Equip_UR_36",
     [](PassiveBattle& battle) { battle.dataOf(kLeft, 3).tags = battle.dataOf(kRight, 3).tags = {"ART"}; },
     kAttrHurtrate,
     {0, 0, 0.01, 0, 0, 0}},
    {"DreadIsForEnemies", "SK_Equip_UR_11", justEnter, kAttrUnhurtrate, {}, allHave(-0.075)},
    {"MoreAttackBehindTheShieldOnly", "SK_Equip_UR_19",
     [](PassiveBattle& battle) {
       set(battle, "CommonFactor2", 1);
       // Behind the shield the blow is doubled and takes 200. The enemy's 100 breaks the shield,
       // which catches 50 of it, so the last blow takes the plain 100 and no attack bonus remains.
       battle.playCard(kLeft);
       EXPECT_EQ(battle.right().getHealth().getHp(), 800);
       battle.playCard(kRight);
       EXPECT_EQ(battle.left().getHealth().getHp(), 950);
       battle.playCard(kLeft);
       EXPECT_EQ(battle.right().getHealth().getHp(), 700);
     },
     kAttrAtkrate},
    {"TheDefenceShieldReflects", "SK_Equip_UR_27",
     [](PassiveBattle& battle) {
       owner(battle).attributes[kAttrDef] = 100;
       // The shield comes at the start of the battle, so a moment must pass before it can be read.
       // It is worth 150 with a defence of 100.
       battle.run(100);
       EXPECT_EQ(battle.left().getHealth().getShield(), 150);
       battle.playCard(kRight);
       EXPECT_LT(battle.right().getHealth().getHp(), 1000);
     },
     kAttrReflection},
    {"EachAttackIsReflectedThoughTheLastOneEndsMeanwhile", "SK_Equip_UR_27",
     [](PassiveBattle& battle) {
       set(battle, "CommonFactor2", 1);
       owner(battle).attributes[kAttrDef] = 100;
       battle.setup.constants.regularActionInterval = 1500;
       // Three attackers whose attacks follow closely. Each loses the same 49, so the end of one
       // attack doesn't take away the reflection that the next one is due.
       for (int cell = 1; cell <= 3; ++cell) battle.dataOf(kRight, cell).skills.regular = testSkill("SK_M001_A1");
       battle.run(6000);
       EXPECT_THAT(battle.healths(kRight), ElementsAre(951, 951, 951, 1000, 1000, 1000));
     }},
    {"RageIsDrainedByEffectStrength", "SK_Equip_UR_12",
     [](PassiveBattle& battle) {
       set(battle, "CommonFactor1", 1);
       // The owner's strength counts in the drain: the enemy goes from 500 to 200.
       owner(battle).attributes[kAttrEffectstrg] = 0.5;
       battle.dataOf(kRight).rp = 500;
       battle.playUnique(kLeft);
       EXPECT_EQ(battle.right().getRage().getRp(), 200);
     }},
    {"TheWeakestWhoLivesIsHealed", "SK_Equip_UR_35",
     [](PassiveBattle& battle) {
       battle.dataOf(kLeft, 2).hp = 400;
       battle.dataOf(kLeft, 3).hp = 300;
       // A friend's unique comes first and must heal nobody. Had it healed too, the weakest would
       // end at 320 and not at 310.
       battle.playUnique(kLeft, 2);
       battle.playUnique(kLeft);
       EXPECT_THAT(battle.healths(kLeft), ElementsAre(1000, 400, 310, 1000, 1000, 1000));
     }},
    {"RageForSocialFriendsAboveHalf", "SK_Equip_UR_44",
     [](PassiveBattle& battle) {
       // Rounds of 4000 ms let a second one begin within the 6000. The owner lacks the tag and the
       // friend on cell 3 has exactly half of his health, which isn't above it, so only cell 2
       // gains rage.
       battle.setup.constants.roundDuration = 4000;
       battle.dataOf(kLeft, 2).tags = battle.dataOf(kLeft, 3).tags = {"SOCIAL"};
       battle.dataOf(kLeft, 3).hp = 500;
       battle.run(6000);
       EXPECT_THAT(battle.each(kLeft, [](BattleFighter& unit) { return unit.getRage().getRp(); }),
                   ElementsAre(0, 80, 0, 0, 0, 0));
     }},
    {"Untouchable", "SK_Equip_UR_45",
     [](PassiveBattle& battle) {
       set(battle, "CommonFactor2", 1);
       battle.playCard(kRight);
       // Control is tried after the blow, and neither may reach him.
       battle.tag(battle.left(), "CONTROL");
       EXPECT_THAT(battle.healths(kLeft), Each(1000));
       EXPECT_EQ(battle.stacks(battle.left(), "CONTROL"), 0);
     }},
    {"AnEnemysFallHealsAFifth", "SK_Equip_UR_48",
     [](PassiveBattle& battle) {
       set(battle, "CommonFactor2", 1);
       // A fifth of the full 1000 is 200, so 100 becomes 300. The heal goes by full health and not
       // by what is left.
       battle.dataOf(kLeft, 4).hp = 100;
       battle.fell(battle.right());
       EXPECT_EQ(battle.left(4).getHealth().getHp(), 300);
     }},
    {"DamageForEachCompanion", "SK_Equip_UR_H001",
     [](PassiveBattle& battle) {
       owner(battle).attributes[kAttrEffectstrg] = 1;
       battle.dataOf(kLeft, 2).tags = battle.dataOf(kRight, 2).tags = {"H002", "SECT7"};
       battle.dataOf(kLeft, 3).tags = {"H009"};
     },
     kAttrHurtrate, ownerHas(0.03)},
    {"AnAuraIsLostWithLife",
     "SK_Equip_UR_25",
     reviveOwner,
     kAttrBecuredrate,
     {0, 0.0625, 0.0625, 0.0625, 0.0625, 0.0625}},
    {"AFestivalComesBackAndNeverStacks",
     "SK_Equip_UR_Christmas",
     [](PassiveBattle& battle) {
       set(battle, "CommonFactor1", 300);
       // The owner enters a second time when he revives. One stack and a maximum of 1000 + 300
       // show that the festival comes back without being added to itself, whereas the aura in the
       // case before doesn't return.
       owner(battle).tags = battle.dataOf(kLeft, 2).tags = {"H107"};
       reviveOwner(battle);
       EXPECT_EQ(battle.stacks(kLeft, "ChristmasBUFF"), ownerHas(1));
       EXPECT_EQ(battle.left(2).getHealth().getMaxHp(), 1300);
     },
     kAttrDefrate,
     {0.1, 0.1, 0, 0, 0, 0}},
    {"AHerosOwnGearAddsToHerPassive", "SK_H002_Passive",
     [](PassiveBattle& battle) {
       // Added behind the hero's own passive, since replacing it would leave the gear nothing to
       // add to. The script of the case stays first, where set() looks for it.
       owner(battle).skills.passive.push_back(testSkill("SK_Equip_UR_H002"));
       battle.playUnique(kLeft);
     },
     kAttrAtkrate, allHave(0.0925)},
    {"TheFleetsSpiritKnowsTheMarkOfTheUnderworld",
     "SK_H061_Passive",
     [](PassiveBattle& battle) {
       // A friend brings the mark, and only he ends with 0.15 where the others have 0.1.
       battle.dataOf(kLeft, 2).skills.passive = {testSkill("SoulSkill_I055_Common_Star4")};
       battle.playUnique(kLeft);
     },
     kAttrReflection,
     {0.1, 0.15, 0.1, 0.1, 0.1, 0.1}},
};
INSTANTIATE_TEST_SUITE_P(Equipment, PassiveTest, testing::ValuesIn(kEquipmentCases), nameOfPassiveCase);

// Gives the last kOfOneSect cells one sect and the rest the other. With 3 the side is split
// evenly; with 4, cells 3 to 6 share a sect and the owner on cell 1 isn't of it.
template <int kOfOneSect>
void shareSect(PassiveBattle& battle) {
  for (int cell = 1; cell <= 6; ++cell)
    battle.dataOf(kLeft, cell).sect = Name::of(cell > 6 - kOfOneSect ? "SECT2" : "SECT1");
}

// The fighters are women unless told otherwise, so this leaves eleven women and one man on both
// sides together.
void bringOneMan(PassiveBattle& battle) { battle.dataOf(kRight).gender = kMale; }

// The souls that count women or men go by odd and even over both sides: twelve women are even and
// eleven odd, no man is even and one is odd. I015 and I016 look at the health before the blow,
// unlike the equipment above: at 501 he is above half when struck, and at 499 below it.
const PassiveCase kSoulCases[] = {
    {"ThreeOfASectGetNoBonus", "SoulSkill_I002_Common_Star5", shareSect<3>, kAttrAtkrate, allHave(0.04)},
    {"FourOfAnotherSectDo",
     "SoulSkill_I002_Common_Star5",
     shareSect<4>,
     kAttrDefrate,
     {0.04, 0.04, 0.08, 0.08, 0.08, 0.08}},
    {"CardsHurtLess", "SoulSkill_I003_Common_Star5", justEnter, attributeFor(kAttrSkillunhurt, kCard2Skill),
     ownerHas(0.4)},
    {"ATankResistsMore", "SoulSkill_I007_Common_Star4",
     [](PassiveBattle& battle) {
       // Both the trait and the strength are set before the battle begins, because the resistance
       // is worked out from them.
       owner(battle).trait = "TANK";
       owner(battle).attributes[kAttrEffectstrg] = 0.5;
     },
     kAttrUneffectrate, ownerHas(0.24)},
    {"NothingForAnotherHero", "SoulSkill_I009_Common_Star4",
     [](PassiveBattle& battle) { battle.dataOf(kLeft, 2).tags = {"H015"}; },
     attributeFor(kAttrSkillhurt, kUniqueSkill)},
    {"EachFriendOnceWhenHeEnters", "SoulSkill_I014_Common_Star4",
     [](PassiveBattle& battle) { battle.replace(kLeft, 2); }, kAttrCureval, allHave(500)},
    {"TwelveWomenAreEven", "SoulSkill_I017_Common_Star4", justEnter, kAttrAbsorption, allHave(0.05)},
    {"ElevenAreNot", "SoulSkill_I017_Common_Star4", bringOneMan, kAttrHurtrate, allHave(0.03)},
    {"NoManIsNotOdd", "SoulSkill_I018_Common_Star4", justEnter, kAttrReflection, allHave(0.03)},
    {"OneIs", "SoulSkill_I018_Common_Star4", bringOneMan, kAttrUnhurtrate, allHave(0.05)},
    {"WomenOfBothSides",
     "SoulSkill_I026_Common_Star3",
     bringOneMan,
     kAttrHurtrate,
     allHave(0.06),
     {0, 0.06, 0.06, 0.06, 0.06, 0.06}},
    {"TanksAreGuardedAgainAtAnEnemysEntry",
     "SoulSkill_I025_Common_Star3",
     [](PassiveBattle& battle) {
       battle.dataOf(kLeft, 2).trait = "TANK";
       // Brings a new enemy in after the start, which is what the guard answers. The five without
       // the trait get neither shield nor protection.
       battle.replace(kRight, 1);
       EXPECT_THAT(battle.shields(kLeft), ElementsAre(0, 8000, 0, 0, 0, 0));
     },
     attributeFor(kAttrCoUnhurtrate, kCoDPS),
     {0, 0.2, 0, 0, 0, 0}},
    {"TheFrontReflectsByHalfTheStrength",
     "SoulSkill_I054_Common_Star4",
     [](PassiveBattle& battle) { owner(battle).attributes[kAttrEffectstrg] = 1; },
     kAttrReflection,
     {0.24, 0.24, 0.24, 0, 0, 0}},
    {"StrongOnlyWhileAlone", "SoulSkill_I028_Common_Star3",
     [](PassiveBattle& battle) {
       // Leaves the owner a single friend, so that he is alone as soon as that one falls. The list
       // then has one value. The unit spawned at the end must take the bonus away again.
       battle.a.waves[0].formation.resize(2);
       battle.fell(battle.left(2));
       battle.fell(battle.right());
       EXPECT_THAT(battle.values(kLeft, kAttrHurtrate), ElementsAre(0.06));
       EXPECT_EQ(battle.send(kLeft, "SpawnUnit", {.idx = 1, .cellNo = 2}), "");
     },
     kAttrHurtrate},
    {"TheUniqueExposesFeedsAndEnds", "SoulSkill_I006_Common_Star5",
     [](PassiveBattle& battle) {
       set(battle, "CommonFactor2", 1);
       set(battle, "CommonFactor", 0.5);
       // Starts at half of his health to leave room for the heal: he ends at 600, while the enemy
       // loses 200. The exposure lasts only for the unique, so the attribute must be empty
       // afterwards.
       owner(battle).hp = 500;
       battle.playUnique(kLeft);
       EXPECT_EQ(battle.right().getHealth().getHp(), 800);
       EXPECT_EQ(battle.left().getHealth().getHp(), 600);
       EXPECT_EQ(battle.left().getRage().getRp(), 300);
     },
     attributeFor(kAttrSkillunhurt, kUniqueSkill)},
    {"ReflectionAboveHalf", "SoulSkill_I015_Common_Star4", hitAt<501>, kAttrReflection, ownerHas(0.25)},
    {"ReflectionEndsAtHalf", "SoulSkill_I015_Common_Star4",
     [](PassiveBattle& battle) {
       // The first blow finds him at 600 and leaves 500. The second finds him at exactly half,
       // which no longer counts as above it, and the reflection ends.
       hitAt<600>(battle);
       battle.playCard(kRight);
     },
     kAttrReflection},
    {"NoAbsorptionAtHalf", "SoulSkill_I016_Common_Star4", hitAt<500>, kAttrAbsorption},
    {"AbsorptionBelowHalf", "SoulSkill_I016_Common_Star4", hitAt<499>, kAttrAbsorption, ownerHas(0.15)},
    {"FriendsCardsGrowBelowFourEnergy",
     "SoulSkill_I027_Common_Star3",
     [](PassiveBattle& battle) {
       // A base of 5000 pays for three cards and still starts above the limit of four, so that the
       // cards themselves bring the energy below it. The bonus goes to cell 2, who played them,
       // and not to the owner.
       battle.a.energy.base = 5000;
       for (int card = 0; card < 3; ++card) battle.playCard(kLeft, 2);
       battle.playCard(kRight);
     },
     attributeFor(kAttrSkillhurtval, kCard3Skill),
     {0, 200, 0, 0, 0, 0}},
    {"OnlyTheUniqueMakesBleed", "SoulSkill_I051_Common_Star2",
     [](PassiveBattle& battle) {
       set(battle, "CommonFactor", 1);
       // The card comes first although it must do nothing: with a factor of 1, bleeding from it
       // would show as a second stack.
       battle.playCard(kLeft);
       battle.playUnique(kLeft);
       EXPECT_EQ(battle.stacks(kRight, "BLEEDING"), ownerHas(1));
     }},
};
// The same test runs again under another prefix, which keeps the names of souls apart from those
// of equipment.
INSTANTIATE_TEST_SUITE_P(Souls, PassiveTest, testing::ValuesIn(kSoulCases), nameOfPassiveCase);

}  // namespace gear_skills
