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
  // The fighter's regular, unique or debut skill, or the card in a slot of its window.
  static SkillTask of(BattleFighter& actor, SkillKind kind, ComboGrade grade = ComboGrade::kNone);
  static SkillTask ofCard(BattleFighter& actor, int cardIndex, ComboGrade grade = ComboGrade::kNone);

  BattleFighter* actor = nullptr;
  SkillKind kind = kNoSkillKind;
  const BattleSkill* skill = nullptr;  // null when the actor has none
  int cardIndex = 0;
  SkillCard card = {};
  ComboGrade grade = ComboGrade::kNone;
  double paid = 0;  // energy or rage

  const BattleSkillAction* getSkillAction() const;

  // "" when the actor can do it now, else the reason.
  Name check() const;
  void consumeResource(BattleContext& context);
  // Gives back what it took.
  void giveBack(BattleContext& context);
  // Tell the battle and the passive skills that answer to it.
  void beforeExecuting(BattleContext& context, BattleFighter& target) const;
  void afterExecuting(BattleContext& context, ActionEnv& env) const;
};
