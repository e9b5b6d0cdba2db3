/*
 * Registers souls whose single step runs when the owner enters. `onEntry` binds a script, its
 * `CommonFactor` and the step together. Most steps give a buff to the owner alone, some only if
 * the owner is one of certain heroes. `rallyFriends` is the exception: it strengthens the whole
 * team and then looks for friends of the same sect through marks, with both bonuses built by
 * `addAttackAndDefence`.
 */
#include "skills/souls/SoulKit.h"

// Souls that act once, when their owner enters the field.
namespace {

// ---- I002

void addAttackAndDefence(BuffConfig& buff, const ActionEnv& env, const BattleFighter& by) {
  // The rate grows with the effect strength of `by`, not of the soul's owner: 0.04 and a strength
  // of 0.5 give 0.06. The list of effects is replaced, so anything put there before the call is
  // lost; tags and display are left alone.
  const double rate = env.setting("CommonFactor") * (1 + by.getAttributes()[kAttrEffectstrg]);
  buff.duration = 48000;
  buff.effects = {raises(kAttrAtkrate, rate), raises(kAttrDefrate, rate)};
}

// Marks all friends of the unit's sect. If there are four or more of them, each friend with a mark gets the bonus, but
// only once. If there are fewer, all marks are removed.
void musterSchoolOf(ActionEnv& env, const BattleFighter& unit, Units friends) {
  // The unit matches its own sect, so four means this unit and three others.
  const Units school =
      friends & env.where([&](const BattleFighter& other) { return other.getSect() == unit.getSect(); });
  applyToAll(env, school, {.tags = {"T002SOUL"}, .effects = {markEffect()}});
  if (school.size() <= 3) {
    // This clears the marks of every friend, also those left by a larger sect before. That sect
    // keeps its bonus, because the bonus hangs on another tag.
    for (BattleFighter& other : friends) env.dispelBuff(other, "T002SOUL");
    return;
  }
  BuffConfig bonus{.tags = {"T002SOULCOUNT", "ATKUP", "DEFUP", "UNDISPELABLE"}};
  addAttackAndDefence(bonus, env, unit);
  // A friend who already has the bonus is taken out first. The unit that musters a sect first
  // therefore sets the rate for all of it.
  applyToAll(env, (friends & env.hasBuff("T002SOUL")) - env.hasBuff("T002SOULCOUNT"), bonus);
}

void rallyFriends(ActionEnv& env) {
  const Units friends = livingFriends(env);
  for (BattleFighter& unit : friends) {
    BuffConfig buff{.display = {"AtkUp", "DefUp"}, .tags = {"ATKUP", "DEFUP", "UNDISPELABLE"}};
    addAttackAndDefence(buff, env, unit);
    env.applyBuff(unit, buff);
  }
  // Runs once for each friend, so a sect of five is mustered five times; the tag of the bonus
  // keeps it from being given again. The bonus comes on top of the buff from the first loop.
  for (const BattleFighter& unit : friends) musterSchoolOf(env, unit, friends);
}

// ---- for the owner alone

void wardOffSkills(ActionEnv& env) {
  // Two settings are at work: `CommonFactor` for the three kinds of cards and `CommonFactor2` for
  // unique skills, 0.4 and 0.1 before effect strength.
  BuffConfig buff{.tags = {"DEFUP", "UNDISPELABLE"}};
  raiseForCards(buff, kAttrSkillunhurt, soulValue(env));
  buff.effects.push_back(raises(attributeFor(kAttrSkillunhurt, kUniqueSkill), soulValue(env, "CommonFactor2")));
  env.applyBuff(env.actor(), buff);
}

void resistEffects(ActionEnv& env) {
  // For a tank the factor 0.1 becomes 0.16, before effect strength.
  const double rate = soulValue(env) * (env.actor().getTrait() == "TANK" ? 1.6 : 1);
  env.applyBuff(env.actor(), {.display = "UnEffectRateUp",
                              .tags = {"UNEFFECTRATEUP", "UNDISPELABLE"},
                              .effects = {raises(kAttrUneffectrate, rate)}});
}

void sharpenCards(ActionEnv& env) {
  BuffConfig buff{.tags = {"ATKUP", "UNDISPELABLE"}};
  raiseForCards(buff, kAttrSkillhurt, soulValue(env));
  // If the owner is none of these heroes, the intersection is empty and nobody gets the buff.
  applyToAll(env, env.oneself(env.actor()) & markedAny(env, {"H001", "H017", "H033", "H048", "H040"}), buff);
}

void sharpenUnique(ActionEnv& env) {
  applyToAll(env, env.oneself(env.actor()) & markedAny(env, {"H025", "H050", "H051", "H015"}),
             {.tags = {"ATKUP", "UNDISPELABLE"},
              .effects = {raises(attributeFor(kAttrSkillhurt, kUniqueSkill), soulValue(env))}});
}

void fanFlames(ActionEnv& env) {
  env.applyBuff(env.actor(), {.tags = {"ATKUP"}, .effects = {raises(kAttrBurninghurt, soulValue(env))}});
}

void shieldByAttack(ActionEnv& env) {
  BattleFighter& owner = env.actor();
  // Effect strength plays no part in this product. An attack of 1000 and the factor 4.5 give 4500
  // as the base of the shield, and later changes of the attack do not alter it.
  const double value = owner.getAttributes()[kAttrAtk] * env.setting("CommonFactor");
  env.applyBuff(
      owner,
      {.display = "Shield", .duration = 32000, .tags = {"BUFF", "SHIELD"}, .effects = {evalShieldValue(owner, value)}});
}

// One row holds both outcomes for an attribute, so the good and the bad buff always concern the
// same one.
struct Fortune {
  Attribute attribute;
  Name upDisplay, upTag, downDisplay, downTag;
};
constexpr Fortune kFortunes[] = {
    {kAttrAtkrate, "AtkUp", "ATKUP", "AtkDown", "ATKDOWN"},
    {kAttrDefrate, "DefUp", "DEFUP", "DefDown", "DEFDOWN"},
    {kAttrCritrate, "CritRateUp", "CRITRATEUP", "CritRateDown", "CRITRATEDOWN"},
    {kAttrBlockrate, "BlockRateUp", "BLOCKRATEUP", "BlockRateDown", "BLOCKRATEDOWN"},
    {kAttrHurtrate, "HurtRateUp", "HURTRATEUP", "HurtRateDown", "HURTRATEDOWN"},
    {kAttrUnhurtrate, "UnHurtRateUp", "UNHURTRATEUP", "UnHurtRateDown", "UNHURTRATEDOWN"},
};

void tryFortune(ActionEnv& env) {
  const bool isLucky = env.probTest(0.5);
  // The draw from 1 to 6, less one, gives an index from 0 to 5. It must change together with the
  // number of rows in `kFortunes`.
  const Fortune& fortune = kFortunes[env.random(1, 6) - 1];
  if (isLucky)
    env.applyBuff(env.actor(), {.display = fortune.upDisplay,
                                .tags = {"BUFF", fortune.upTag},
                                .effects = {raises(fortune.attribute, soulValue(env))}});
  else
    env.applyBuff(env.actor(), {.display = fortune.downDisplay,
                                .tags = {"DEBUFF", fortune.downTag},
                                .effects = {lowers(fortune.attribute, soulValue(env))}});
}

}  // namespace

void addSkillsOfEntrySouls(SkillLibrary& library) {
  // Returns the skill so that a caller can add more settings, as `wardOffSkills` needs. That may
  // happen after the step is bound, since a step reads its settings when it runs.
  auto onEntry = [&](const char* script, double factor, SkillStep step) -> SkillPrototype& {
    SkillPrototype& skill = addSoulSkill(library, script, factor);
    answer(skill, "passive", SkillTrigger::kSelfEnter, step);
    return skill;
  };
  onEntry("SoulSkill_I002_Common_Star5", 0.04, rallyFriends);
  onEntry("SoulSkill_I003_Common_Star5", 0.4, wardOffSkills).setting("CommonFactor2", 0.1);
  onEntry("SoulSkill_I007_Common_Star4", 0.1, resistEffects);
  onEntry("SoulSkill_I008_Common_Star4", 0.35, sharpenCards);
  onEntry("SoulSkill_I009_Common_Star4", 0.3, sharpenUnique);
  onEntry("SoulSkill_I029_Common_Star3", 0.25, fanFlames);
  onEntry("SoulSkill_I030_Common_Star3", 0.05, tryFortune);
  onEntry("SoulSkill_I053_Common_Star5", 4.5, shieldByAttack);
}
