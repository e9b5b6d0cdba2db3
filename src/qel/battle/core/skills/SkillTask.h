#pragma once

#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/players/SkillCard.h"
#include "qel/battle/core/skills/BattleSkill.h"

class ActionEnv;
class BattleFighter;
struct BattleContext;

// A skill that a player lets a fighter use, and what it costs: a card costs energy, a unique skill all
// of the fighter's rage, a regular attack and a debut nothing.
struct SkillTask {
  // Return a task for the fighter's regular, unique or debut skill, or for the card in a slot of its window.
  static SkillTask of(BattleFighter& actor, SkillKind kind, ComboGrade grade = ComboGrade::kNone);
  static SkillTask ofCard(BattleFighter& actor, int cardIndex, ComboGrade grade = ComboGrade::kNone);

  BattleFighter* actor = nullptr;
  SkillKind kind = kNoSkillKind;
  const BattleSkill* skill = nullptr;  // null when the actor has none
  int cardIndex = 0;
  SkillCard card = {};
  ComboGrade grade = ComboGrade::kNone;
  double paid = 0;  // the energy or rage that the task has cost

  const BattleSkillAction* getSkillAction() const;

  // Returns "" if the fighter can use the skill now, otherwise the reason why not.
  Name check() const;
  void consumeResource(BattleContext& context);
  // Gives back what `consumeResource` has taken.
  void giveBack(BattleContext& context);
  // Called before and after the skill runs, to trigger the passive skills that answer to it. `beforeExecuting` also
  // tells the battle's listeners if a card or a unique skill is used.
  void beforeExecuting(BattleContext& context, BattleFighter& target) const;
  void afterExecuting(BattleContext& context, ActionEnv& env) const;
};
