/*
 * Registers a passive skill, three cards and a unique skill for H105. The passive raises the
 * hero's defence on entry and, through `endureControl`, once more after a skill aimed at the hero
 * if the hero is then under control. `toll` serves both the column card and the row of the unique
 * skill: it strikes unit by unit and rolls for the daze each time. The cards' plain forms keep the
 * blows but drop rage, buffs and daze.
 */
#include "skills/SkillFamily.h"

// Raises the hero's own defence, and dazes columns and rows with a hammer.
namespace {

// The buff for the whole battle and the one while the hero is under control share a group, so they never add up.
void standFirm(ActionEnv& env, Name tag, BuffTimes times) {
  // Reads `PassiveFactor`, which only the passive skill sets, so this must be called from steps of
  // that skill. The caller's tag tells the two buffs apart, while the group and the limit are the
  // same for both.
  env.applyBuff(env.actor(), {.display = "DefUp",
                              .times = times,
                              .group = "DEFUP",
                              .limit = 1,
                              .tags = {tag},
                              .effects = {raises(kAttrDefrate, env.setting("PassiveFactor") * strengthOf(env))}});
}

// Checks for the control buff when the skill is over, whoever gave it. Without one nothing
// happens, and the buff from entering the field stays as it is.
void endureControl(ActionEnv& env) {
  if (env.hasBuff(env.actor(), "CONTROL"))
    standFirm(env, "H026PDEFUPCONTROL", endCombos(1, BuffTimingFilter::actorSide(env.actor().getSide())));
}

// The shares of each list add up to 1. The arrays behind these lists live as long as the
// constants, so a step that runs much later can still read them. A list built inside a function
// and returned from it would not last.
const std::initializer_list<Hit> kDrumRoll = {{0, 0.2}, {200, 0.2}, {667, 0.2}, {1000, 0.2}, {1400, 0.2}};
const std::initializer_list<Hit> kTapAndToll = {{0, 0.2}, {633, 0.8}};

// The hero's values are loaded before the defence buff is given, so the drum roll counts with the
// values from before it. The rage comes in any case. The roll is made against the target although
// the buff goes to the hero.
void digInAndDrum(ActionEnv& env) {
  const UnitValues hero = env.loadUnit(env.actor());
  env.applyRP(env.actor(), 100);
  if (affects(env, env.target(), 0.2))
    env.applyBuff(env.actor(), {.display = "DefUp",
                                .duration = kLongBuffMs,
                                .group = "DEFRATEUPC",
                                .limit = 1,
                                .tags = {"BUFF", "DEFUP", "DEFRATEUPC"},
                                .effects = {raises(kAttrDefrate, 0.3 * strengthOf(env))}});
  strike(env, hero, env.target(), kDrumRoll);
}

// The hero's values are loaded once and used for all units, but the daze is rolled for each one:
// three units mean three rolls, and any number of them may be dazed.
void toll(ActionEnv& env, Units units) {
  const UnitValues hero = env.loadUnit(env.actor());
  for (BattleFighter& unit : units) {
    strike(env, hero, unit, kTapAndToll);
    if (affects(env, unit, 0.2)) applyBuffDaze(env, unit);
  }
}

// The block buff comes first, so it is already in place when `toll` loads the hero's values. It
// reads `CommonFactor`, so a skill that uses this step must set it.
void blockAndTollRow(ActionEnv& env) {
  env.applyBuff(env.actor(), {.display = "BlockrateUp",
                              .times = endRounds(3),
                              .group = "BLOCKRATEUP",
                              .limit = 1,
                              .tags = {"H026A4BLOCKRATEUP"},
                              .effects = {raises(kAttrBlockrate, env.setting("CommonFactor") * strengthOf(env))}});
  toll(env, targetRow(env));
}

}  // namespace

void addSkillsOfH105(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H105_Passive").setting("PassiveFactor", 0.1);
  answer(passive, "passive1", SkillTrigger::kSelfEnter,
         [](ActionEnv& env) { standFirm(env, "H026PDEFUP", endRounds(99)); });
  // Each kind of skill has its own trigger, so the same check is registered four times. A kind
  // left out here would not renew the defence.
  answerWhenAimedAt(passive, "passive2", SkillTrigger::kAfterRegularSkill, endureControl);
  answerWhenAimedAt(passive, "passive3", SkillTrigger::kAfterCardSkill, endureControl);
  answerWhenAimedAt(passive, "passive4", SkillTrigger::kAfterUniqueSkill, endureControl);
  answerWhenAimedAt(passive, "passive5", SkillTrigger::kAfterDebutSkill, endureControl);

  auto addFirstCard = [&](const char* name) -> BattleSkillAction& {
    auto& card = library.skill(name).action("main", 1500 + runtime);
    return card.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.5); });
  };
  addFirstCard("SK_H105_A1").at(67 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {367, 0.2}, {633, 0.6}});
  });
  addFirstCard("SK_H105_A1_ZERO").at(133 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {300, 0.2}, {833, 0.6}});
  });

  // Only the step at 300 differs between the two forms: the full one adds rage and perhaps defence
  // to the same drum roll.
  auto addSecondCard = [&](const char* name, SkillStep drum) {
    auto& card = library.skill(name).action("main", 2067 + runtime);
    card.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.6); }).at(300 + runtime, drum);
  };
  addSecondCard("SK_H105_A2", digInAndDrum);
  addSecondCard("SK_H105_A2_ZERO", [](ActionEnv& env) { strike(env, env.target(), kDrumRoll); });

  auto addThirdCard = [&](const char* name, SkillStep blow) {
    auto& card = library.skill(name).action("main", 1333 + runtime);
    card.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); }).at(333 + runtime, blow);
  };
  addThirdCard("SK_H105_A3", [](ActionEnv& env) { toll(env, targetColumn(env)); });
  // Strikes the target alone instead of its column, with the same two blows, and dazes nobody.
  addThirdCard("SK_H105_A3_ZERO", [](ActionEnv& env) {
    env.applyGrabEffect();
    strike(env, env.target(), kTapAndToll);
  });

  // The four forms are alike in everything but their name. The second blow falls 533 + 633 = 1166
  // ms after `blows`.
  for (const char* name : {"SK_H105_A4", "SK_H105_A4_Awaken", "SK_H105_A4_Debut", "SK_H105_A4_AwakenDebut"}) {
    auto& a4 = library.skill(name).setting("CommonFactor", 0.2).action("main", 3567 + blows).cutIn("1#SK_H005_A4");
    a4.at(begin, [](ActionEnv& env) { attackRow(env, "skill4", -1); });
    a4.at(533 + blows, blockAndTollRow);
  }
}
