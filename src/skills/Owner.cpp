/*
 * Answers questions about the skill's owner and changes their figure. The checks compare
 * addresses, so they mean this very fighter, not one of the same kind.
 */
#include <algorithm>

#include "skills/SkillKit.h"

double strengthOf(const ActionEnv& env) { return 1 + env.actor().getAttributes()[kAttrEffectstrg]; }
double halfStrengthOf(const ActionEnv& env) { return 1 + 0.5 * env.actor().getAttributes()[kAttrEffectstrg]; }

bool isOwnSkill(const ActionEnv& env) { return env.event().actor == &env.actor(); }
bool isAimedAtOwner(const ActionEnv& env) { return env.event().target == &env.actor(); }

// Goes by the sect that the owner started with. A blood curse changes the sect, but not whom the owner's skills
// support.
Name servedSect(const ActionEnv& env, Name sect) {
  const FighterData& owner = env.actor().getData();
  // An owner with no sect, or with `sect` among their tags, keeps `sect`. One from "SECT5" without
  // the tag "SECT3" gets "SECT5" when asked for "SECT3".
  return owner.sect.empty() || std::ranges::count(owner.tags, sect) > 0 ? sect : owner.sect;
}

void addTransfiguration(SkillPrototype& passive, SkillStep change) {
  passive.action("passive", 100).triggeredBy(SkillTrigger::kAfterCardSkill).at(50, change);
  passive.action("passivea", 100).triggeredBy(SkillTrigger::kAfterUniqueSkill).at(50, change);
}

void transfigureBelow(ActionEnv& env, double hpRatio, Name figureState, const char* model) {
  BattleFighter& owner = env.actor();
  // Health exactly at `hpRatio` isn't low enough.
  if (owner.getHealth().getHpRatio() >= hpRatio || env.hasBuff(owner, "TRANSCOUNT2")) return;
  // This mark stops later calls, which `addTransfiguration` can make after every skill.
  env.applyBuff(owner, {.tags = {"TRANSCOUNT2"}, .effects = {markEffect()}});
  env.transfigure(owner, figureState, Value::map({{"model", model}}));
}
