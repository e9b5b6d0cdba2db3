/*
 * Gives the buffs that end a flower skill. A script passes a step to `protectAndExit`, and that
 * step can call `protectSect`, which picks the friends and leaves the rest to `applyBuffFlower`.
 * The look is chosen once for all units, the amounts for each unit.
 */
#include "skills/SkillKit.h"

// The first match wins, so the order decides for an owner with several of these buffs.
Names flowerDisplay(const ActionEnv& env) {
  if (env.hasBuff(env.actor(), "MOONBUFF")) return "MidAutumnProtect";
  if (env.hasBuff(env.actor(), "H004BirthdayPartyBUFF")) return "H004BirthdayPartyProtect";
  if (env.hasBuff(env.actor(), "ChristmasBUFF")) return {"ChristmasProtect1", "ChristmasProtect2", "FlowerProtect"};
  return "FlowerProtect";
}

void applyBuffFlower(ActionEnv& env, Units flowers, Name group, Attribute extra) {
  const Names display = flowerDisplay(env);
  for (BattleFighter& unit : flowers) {
    // Computed anew for each unit, since the buff may have raised the owner's own effect strength.
    const double value = 0.15 * strengthOf(env);
    // The group serves as a tag, too. At an effect strength of 0.4, each attribute rises by 0.15 *
    // 1.4 = 0.21.
    BuffConfig buff = {.display = display,
                       .times = endRounds(2),
                       .group = group,
                       .limit = 1,
                       .tags = {"BUFF", group},
                       .effects = {raises(kAttrAtkrate, value), raises(kAttrDefrate, value)}};
    if (extra != kNoAttribute) buff.effects.push_back(raises(extra, value));
    env.applyBuff(unit, buff);
  }
}

void protectSect(ActionEnv& env, Name sect, Name group, Attribute extra) {
  applyBuffFlower(env, env.friendUnits() & env.marked(servedSect(env, sect)), group, extra);
}

void protectAndExit(ActionEnv& env, int ms, SkillStep protect) {
  env.delayCall(ms, protect);
  // Both delays start now, so the wait after `protect` is `flowerprotect` alone.
  env.delayCall(ms + env.library().flowerprotect, [](ActionEnv& later) { later.exit(); });
}
