/*
 * Builds the skills of a hero who turns lost health into damage. Around each skill, one pair of
 * triggers notes the hero's health and then adds the loss to a running tally, which is held in
 * buffs on the hero and read by the unique skill when it strikes. The other forms of the unique
 * skill don't use the tally: they raise the attack of friends and hit harder against shields. A
 * separate passive skill grants the revival and gives rage when it happens.
 */
#include <cmath>

#include "skills/SkillFamily.h"

// The hero is revived once. The unique skill pays back all the health that skills have cost the hero.
namespace {

// Compares addresses, so it is true only if this very fighter is in the event's list. An empty
// list gives false.
bool isOwnerAmongRevived(const ActionEnv& env) {
  for (const BattleFighter* unit : env.event().units)
    if (unit == &env.actor()) return true;
  return false;
}

const std::initializer_list<Hit> kFlurry = {{0, 0.2}, {400, 0.2}, {867, 0.1}, {967, 0.1}, {1133, 0.1}, {1233, 0.3}};

void warmUpAndFlurry(ActionEnv& env) {
  // Loaded before the buff below, so the raised effect strength doesn't count for this flurry.
  const UnitValues hero = env.loadUnit(env.actor());
  env.applyRP(env.actor(), 100);
  // Below rarity 13 the skill still gives rage and strikes, but without the buff.
  if (env.actor().getRarity() >= 13)
    env.applyBuff(env.actor(), {.display = "EffectStrgUp",
                                .duration = 16000,
                                .tags = {"BUFF", "EFFECTSTRGUP", "EFFECTSTRGUPB"},
                                .effects = {raises(kAttrEffectstrg, 0.2 * strengthOf(env))}});
  strike(env, hero, env.target(), kFlurry);
}

void buildMomentum(ActionEnv& env) {
  // The shares climb from 0.02 to 0.2 and add up to 1. The first five hits bring only 0.32 of the
  // blow, the last four 0.68.
  strike(env, env.target(),
         {{0, 0.02},
          {133, 0.04},
          {267, 0.06},
          {400, 0.08},
          {533, 0.12},
          {633, 0.14},
          {766, 0.16},
          {866, 0.18},
          {1000, 0.2}});
  // Given after the strike, so it helps only later blows.
  env.applyBuff(env.actor(), {.display = "UnhurtrateUp",
                              .times = endRounds(2),
                              .group = "H040UnhurtrateUp1",
                              .limit = 1,
                              .tags = {"BUFF", "H040UnhurtrateUp1"},
                              .effects = {raises(kAttrAtkrate, 0.2 * strengthOf(env))}});
}

// ---- the tally of the health that the hero has lost, kept in two buffs

constexpr Name kTally = "H102TOTALDAMAGE", kHealthBefore = "H102BEFOREDAMAGE";

// Stores a number as the strength of a buff, to be read back from the hero's attribute. The limit
// of 1 in the group makes a new note replace the old one, so the values don't add up by
// themselves; a caller that wants a sum must add the old value first.
void noteDown(ActionEnv& env, Name note, Attribute attribute, double value) {
  env.applyBuff(env.actor(), {.group = note, .limit = 1, .tags = {note}, .effects = {raises(attribute, value)}});
}

void setTally(ActionEnv& env, double wounds) { noteDown(env, kTally, kAttrTotaldamage, wounds); }

void noteHealth(ActionEnv& env) { noteDown(env, kHealthBefore, kAttrBeforedamage, env.actor().getHealth().getHp()); }

// With 1000 health noted before the skill, 700 left after it and a tally of 200, the new tally is
// 500. If health has grown or stayed the same, the tally is left alone.
void tallyLoss(ActionEnv& env) {
  BattleFighter& hero = env.actor();
  // Without a note from before the skill there is nothing to compare with.
  if (!env.hasBuff(hero, kHealthBefore)) return;
  const double loss = hero.getAttributes()[kAttrBeforedamage] - hero.getHealth().getHp();
  if (loss > 0) setTally(env, hero.getAttributes()[kAttrTotaldamage] + loss);
  // The note is used up, so a later trigger can't count the same loss again.
  env.dispelBuff(hero, kHealthBefore);
}

// The triggers come in pairs, with noteHealth before a kind of skill and tallyLoss after it. A new
// kind of skill needs both halves, or its losses go uncounted.
void addTally(SkillPrototype& skill) {
  answer(skill, "passive1", SkillTrigger::kSelfEnter, [](ActionEnv& env) { setTally(env, 0); });
  answer(skill, "passive2", SkillTrigger::kBeforeRegularSkill, noteHealth);
  answer(skill, "passive3", SkillTrigger::kAfterRegularSkill, tallyLoss);
  answer(skill, "passive4", SkillTrigger::kBeforeCardSkill, noteHealth);
  answer(skill, "passive5", SkillTrigger::kAfterCardSkill, tallyLoss);
  answer(skill, "passive6", SkillTrigger::kBeforeUniqueSkill, noteHealth);
  answer(skill, "passive7", SkillTrigger::kAfterUniqueSkill, tallyLoss);
  answer(skill, "passive8", SkillTrigger::kBeforeDebutSkill, noteHealth);
  answer(skill, "passive9", SkillTrigger::kAfterDebutSkill, tallyLoss);
  // A revival sets the tally to the hero's full health, replacing what was there. In payBack this
  // comes to five fifths, so the whole of the full health is added to the damage.
  answer(skill, "passive10", SkillTrigger::kUnitsRevived, [](ActionEnv& env) {
    if (isOwnerAmongRevived(env)) setTally(env, env.actor().getHealth().getMaxHp());
  });
}

// Adds the tally to the damage, rounded up to whole fifths of the hero's full health. The tally isn't reset.
void payBack(ActionEnv& env) {
  // Damage and healing share this list, so each hit heals its part at the same moment. The shares
  // add up to 1.
  const std::initializer_list<Hit> blows = {{0, 0.04},    {67, 0.04},   {167, 0.05},  {300, 0.06},  {433, 0.06},
                                            {1400, 0.08}, {1733, 0.09}, {1967, 0.11}, {2333, 0.12}, {2600, 0.35}};
  const UnitValues hero = env.loadUnit(env.actor());
  const double maxHp = env.actor().getHealth().getMaxHp();
  Damage damage = env.evalDamage(hero, env.loadUnit(env.target()));
  // With a full health of 1000 and a tally of 450, 5 * 450 / 1000 is 2.25, which is rounded up to
  // 3 fifths, so 600 is added. A tally of 0 adds nothing, and one above the full health adds more
  // than the full health.
  damage.val += maxHp * std::ceil(5 * hero[kAttrTotaldamage] / maxHp) / 5;
  const double drained = env.hasBuff(env.actor(), "EQUIPURH102") ? 0.4 : 0.3;
  // Worked out from the damage before it is applied, with the tally's part included. It therefore
  // doesn't depend on how much health the target really loses.
  const double healing = env.evalRecovery(hero, hero, 0, drained * damage.val);
  env.applyHPMultiDamage(env.target(), damage, blows);
  env.applyHPMultiRecovery(env.actor(), healing, blows);
}

void spurSect(ActionEnv& env) {
  applyToAll(env, env.friendUnits() & env.marked("SECT1"),
             {.display = flowerDisplay(env),
              .times = endRounds(2),
              .group = "H102FLOWER",
              .limit = 1,
              .tags = {"BUFF", "H102FLOWER"},
              .effects = {raises(kAttrHurtrate, 0.1 * strengthOf(env))}});
}

// ---- the shield breaker

Units restOfColumn(const ActionEnv& env) { return targetColumn(env) - env.oneself(env.target()); }

// The factor is chosen for each unit by whether it has a shield just before its strike. With an
// effect strength of 0.4, a resistance of 0.1 and "CommonFactor2" at 0.3, the edge is 1.3 and the
// factor 1 + 0.39 = 1.39. Units without a shield take the plain blow. A skill that uses this must
// have that setting.
void breakShields(ActionEnv& env, const UnitValues& hero, Units units, std::initializer_list<Hit> hits) {
  for (BattleFighter& unit : units) {
    const double edge = 1 + hero[kAttrEffectstrg] - unit.getAttributes()[kAttrUneffectrate];
    strike(env, hero, unit, hits, unit.getHealth().getShield() > 0 ? 1 + env.setting("CommonFactor2") * edge : 1);
  }
}

// The hero's values are loaded before the rally. So it doesn't count for the strike at the target, only for those at
// the rest of the column.
void rallyAndBreak(ActionEnv& env) {
  const UnitValues hero = env.loadUnit(env.actor());
  applyToAll(env, env.friendUnits(),
             {.display = "AtkUp",
              .times = endRounds(2),
              .group = "ATKUP",
              .limit = 1,
              .tags = {"H013A4ATKUP"},
              .effects = {raises(kAttrAtkrate, env.setting("CommonFactor") * strengthOf(env))}});
  breakShields(env, hero, targetAlone(env), {{0, 0.2}, {567, 0.2}, {1100, 0.3}, {1667, 0.3}});
}

void healFirstRow(ActionEnv& env) {
  // The animation and the healing start in one step, so the delays below count from the start of
  // the animation.
  env.performSkill(env.fixedPos(0, 0, 2), "skill4");
  const UnitValues hero = env.loadUnit(env.actor());
  // Only friends in the first row that isn't empty are healed, and each amount is worked out with
  // that unit's own values.
  for (BattleFighter& unit : env.friendUnits() & env.firstNonEmptyRow()) {
    const double healing =
        env.evalRecovery(hero, env.loadUnit(unit), env.setting("cureFactor1"), env.setting("cureFactor2"));
    env.applyHPMultiRecovery(unit, healing, {{900, 0.25}, {1400, 0.25}, {1900, 0.25}, {2400, 0.25}});
    env.dispelByHeal(unit);
  }
}

}  // namespace

void addSkillsOfH102(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  // The setting is stored with the skill and read by the step below when the hero enters.
  auto& passive = library.skill("SK_H102_Passive").setting("PassiveFactor", 0.5);
  answer(passive, "passive1", SkillTrigger::kSelfEnter, [](ActionEnv& env) {
    env.applyBuff(env.actor(), {.display = "Revival",
                                .group = "H102RIVIVAL",
                                .tags = {"H102RIVIVAL", "BUFF", "REVIVAL"},
                                .effects = {revivalEffect(0, env.setting("PassiveFactor"))}});
  });
  answer(passive, "passive2", SkillTrigger::kUnitsRevived, [](ActionEnv& env) {
    if (isOwnerAmongRevived(env)) env.applyRP(env.actor(), 1000);
  });

  auto& a1 = library.skill("SK_H102_A1").action("main", 2633 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.9); });
  a1.at(300 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {367, 0.15}, {500, 0.2}, {900, 0.25}, {1000, 0.3}});
  });

  // Both forms of the second card share the movement and the timing; only the step that strikes
  // differs.
  auto addSecondCard = [&](const char* name, SkillStep flurry) {
    auto& card = library.skill(name).action("main", 2000 + runtime);
    card.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.7); }).at(100 + runtime, flurry);
  };
  addSecondCard("SK_H102_A2", warmUpAndFlurry);

  auto& a3 = library.skill("SK_H102_A3").action("main", 2200 + runtime);
  a3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.5); });
  // The last hit lands at 300 + 1000 = 1300 ms, so the rage comes half a second after it.
  a3.at(300 + runtime, buildMomentum).at(1800 + runtime, gainRage<100>);

  // This form has a longer kind of frame: it counts from `flowercutintime`, and its length has
  // `flowerprotect` added at the end, after spurSect has run.
  const int flowerBegin = library.flowercutintime, flowerBlows = flowerBegin + runtime;
  SkillPrototype& unique = library.skill("SK_H102_A4");
  // Only this form gets the tally, and payBack relies on it. The forms in the loop below have no
  // such triggers.
  addTally(unique);
  auto& a4 = unique.action("main", 3333 + flowerBlows + library.flowerprotect).cutIn("4#SK_H102_A4");
  a4.at(flowerBegin, [](ActionEnv& env) { attackTarget(env, "skill4", -0.85); });
  // The last hit of payBack lands at 433 + 2600 = 3033 ms after `flowerBlows`, so the buff for the
  // sect comes when the blows are over.
  a4.at(433 + flowerBlows, payBack).at(3333 + flowerBlows, spurSect);

  for (const char* name : {"SK_H102_A4_Awaken", "SK_H102_A4_Debut", "SK_H102_A4_AwakenDebut"}) {
    // rallyAndBreak reads the first setting for its buff, and breakShields reads the second for
    // its factor.
    SkillPrototype& skill = library.skill(name).setting("CommonFactor", 0.1).setting("CommonFactor2", 0.3);
    auto& breaker = skill.action("main", 3167 + blows).cutIn("1#SK_H013_A4");
    breaker.at(begin, [](ActionEnv& env) {
      env.assignRoles(env.target(), "target1");
      // The rest of the column leaves out the main target, so no unit holds both roles.
      env.assignRoles(restOfColumn(env), "target2");
      performAt(env, env.target(), "skill4", -0.7);
    });
    breaker.at(300 + blows, rallyAndBreak);
    // The main target's last hit lands at 300 + 1667 = 1967 ms, so the others are struck after it.
    // The hero's values are loaded afresh here, which is what lets the rally count.
    breaker.at(2100 + blows, [](ActionEnv& env) {
      breakShields(env, env.loadUnit(env.actor()), restOfColumn(env), {{0, 0.4}, {133, 0.6}});
    });
  }

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H102_A1_ZERO").action("main", 1667 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  zero1.at(133 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {233, 0.2}, {567, 0.15}, {633, 0.05}, {900, 0.4}});
  });

  addSecondCard("SK_H102_A2_ZERO", [](ActionEnv& env) { strike(env, env.target(), kFlurry); });

  auto& zero3 = library.skill("SK_H102_A3_ZERO").action("main", 2500 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); });
  zero3.at(867 + runtime, [](ActionEnv& env) {
    strikeAll(env, targetColumn(env), {{0, 0.3}, {666, 0.5}, {867, 0.1}, {1067, 0.1}});
  });

  // healFirstRow takes both settings from the skill, so they have to be set here.
  SkillPrototype& zero4 = library.skill("SK_H102_A4_ZERO").setting("cureFactor1", 2.5).setting("cureFactor2", 800);
  zero4.action("main", 2833 + blows).cutIn("1#SK_H013_A4").at(begin, healFirstRow);
}
