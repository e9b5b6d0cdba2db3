#pragma once

#include "qel/battle/core/BattleSetup.h"

class SkillLibrary;
class SkillPrototype;

// How one fight of a trial differs from the others.
struct TrialPlan {
  enum class Field { kFull, kWeakEnemies, kOneEnemy, kThirdRow };

  const char* name;
  Side side = kBattleSideA;  // the owner's
  int cell = 2;
  int cardCost = 1000;  // of the owner's one card
  bool hasTurns = false;
  bool comesLate = false;  // the owner is a substitute
  bool fallsAtOnce = false;
  Field field = Field::kFull;
};

// Who stands in the fights of a script's trial, and where the script has its place: by its name, its rows in
// "BattleSkill" and what "SkillTrial" says that it needs.
class TrialCast {
 public:
  enum class Slot { kRegular, kCard, kUnique, kDebut, kPassive, kCombo, kEnvironment };
  static constexpr Name kOwnerId = "owner";

  // Throws when the library has no such script.
  TrialCast(const SkillLibrary& library, const std::string& script);

  const SkillLibrary& getLibrary() const { return _library; }
  const SkillPrototype& getScript() const { return *_script; }
  const Value& getNeeds() const { return _needs; }
  bool isActive() const { return _slot < Slot::kPassive; }
  bool comesLate(const TrialPlan& plan) const { return plan.comesLate || _slot == Slot::kDebut; }

  BattleSetup makeSetup(const TrialPlan& plan) const;

 private:
  FighterData makeOwner(const TrialPlan& plan) const;
  PlayerData makeOwnSide(const TrialPlan& plan) const;
  PlayerData makeEnemySide(const TrialPlan& plan) const;

  const SkillLibrary& _library;
  const SkillPrototype* _script;
  Value _needs;
  Slot _slot;
  SkillData _skill;
};
