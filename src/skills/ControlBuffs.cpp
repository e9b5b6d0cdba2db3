/*
 * Builds the buffs that keep a fighter from acting freely, and the extras that build on a daze.
 * Daze, freeze and silence share `applyControl`, which uses the tag as the group, so that
 * different statuses don't compete for one limit. The extras look for the "DAZE" buff at the time
 * of the call, so a skill must apply its daze before them.
 */
#include "foundation/Floor.h"
#include "skills/SkillKit.h"

namespace {

// Puts a status on the target, which lasts for `combos` combos of the owner's side.
void applyControl(ActionEnv& env, BattleFighter& target, const BuffEffect& status, Name display, Name tag, int combos) {
  env.applyBuff(target, {.display = display,
                         .times = endCombos(combos, BuffTimingFilter::actorSide(env.actor().getSide())),
                         .group = tag,
                         .limit = 1,
                         .tags = {"DEBUFF", "CONTROL", tag},
                         .effects = {status}});
}

}  // namespace

void applyBuffDaze(ActionEnv& env, BattleFighter& target, int combos) {
  // The immunity is checked here only; the two freezes use the same `daze()` effect without asking
  // for it.
  if (!env.hasBuff(target, "IMMUNE_DAZE")) applyControl(env, target, daze(), "Daze", "DAZE", combos);
}

// Acts like a daze but is tagged "FREEZE", so it carries no "DAZE" tag for the extras below to
// find.
void applyBuffFreeze(ActionEnv& env, BattleFighter& target, int combos) {
  applyControl(env, target, daze(), "Freeze", "FREEZE", combos);
}

// Counts rounds instead of combos, which is why it doesn't go through `applyControl`.
void applyBuffUltraFreeze(ActionEnv& env, BattleFighter& target) {
  env.applyBuff(target, {.display = "UltraFreeze",
                         .times = endRounds(99),
                         .group = "ULTRAFREEZE",
                         .limit = 1,
                         .tags = {"DEBUFF", "CONTROL", "ULTRAFREEZE"},
                         .effects = {daze()}});
}

void applyBuffSilence(ActionEnv& env, BattleFighter& target, int combos) {
  applyControl(env, target, silence(), "Silence", "SILENCE", combos);
}

// Effect strength lengthens the buff and deepens it. At 0.5, the usual 24000 ms become 36000, and
// the effect rate falls by 0.75 instead of 0.5.
void applyBuffNumb(ActionEnv& env, BattleFighter& target, int ms) {
  const double strength = 1 + env.actor().getAttributes()[kAttrEffectstrg];
  env.applyBuff(target, {.display = "Numb",
                         .duration = static_cast<int>(tolerantFloor(ms * strength)),
                         .group = "NUMB",
                         .limit = 1,
                         .tags = {"CONTROL", "NUMB"},
                         .effects = {numb(), lowers(kAttrEffectrate, 0.5 * strength)}});
}

void applyBuffMythDaze(ActionEnv& env, BattleFighter& target, double chance, double rage, double energyPoints) {
  // One draw decides on everything: if it fails, there is no daze, no rage and no energy.
  if (!env.probTest(chance)) return;
  BattleFighter& actor = env.actor();
  applyBuffDaze(env, target);
  if (rage > 0) env.applyRP(actor, rage);
  if (energyPoints > 0) {
    // The energy is passed on in thousandths of a point, so 0.5 points become 500.
    env.delayIncreaseEnergy(500, actor.getOwner(), energyPoints * 1000);
    env.playVFX(actor, "CollectEnergy", actor.getOwner());
  }
}

void applyBuffDazeRPUp(ActionEnv& env, const BattleFighter& target, double rage) {
  if (rage > 0 && env.hasBuff(target, "DAZE")) env.applyRP(env.actor(), rage);
}

void applyBuffMaim(ActionEnv& env, BattleFighter& target, double chance) {
  // The draw comes last, so none is made for a chance of 0 or a target that isn't dazed.
  if (chance <= 0 || !env.hasBuff(target, "DAZE") || !env.probTest(chance)) return;
  env.applyBuff(target, {.display = "Maim",
                         .times = endRounds(2),
                         .group = "MAIM",
                         .limit = 1,
                         .tags = {"DEFDOWN", "DEBUFF", "MAIM"},
                         .effects = {lowers(kAttrUnhurtrate, target.isMarked("MYTHBOSS") ? 0.15 : 0.3)}});
}
