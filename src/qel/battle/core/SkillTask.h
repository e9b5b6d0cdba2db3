#pragma once

#include "qel/battle/core/BattleSkill.h"
#include "qel/battle/core/BattleTypes.h"

class ActionEnv;
class BattleFighter;
class BattlePlayer;
struct BattleContext;

// A skill that a player lets a fighter use, and what it costs: a card costs energy, a unique skill all
// of the fighter's rage, a regular attack nothing.
struct SkillTask {
  BattlePlayer* player = nullptr;
  BattleFighter* actor = nullptr;
  SkillKind kind = kNoSkillKind;
  const BattleSkill* skill = nullptr;
  const BattleSkillAction* action = nullptr;
  int cardIndex = 0;
  double paid = 0;  // energy, or rage

  static SkillTask regular(BattleFighter& actor);
  static SkillTask unique(BattleFighter& actor);
  static SkillTask card(BattleFighter& actor, int index);

  // Pays; gives why it can't, or "".
  Name consumeResource(BattleContext& context);
  // Gives back what it took.
  void giveBack(BattleContext& context);
  // Announce the skill to the passive skills that answer to it.
  void beforeExecuting(BattleContext& context, BattleFighter& target);
  void afterExecuting(BattleContext& context, ActionEnv& env);
};
