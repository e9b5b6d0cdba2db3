#pragma once

#include "qel/battle/core/BattleSetup.h"

class SkillLibrary;
class SkillPrototype;

// What sets one fight of a trial apart from the others.
struct TrialPlan {
  enum class Field { kFull, kWeakEnemies, kOneEnemy, kThirdRow };

  const char* name;
  Side side = kBattleSideA;  // the side of the script's owner
  int cell = 2;
  int cardCost = 1000;  // the cost of the owner's only card
  bool hasTurns = false;
  bool comesLate = false;  // whether the owner comes as a substitute
  bool fallsAtOnce = false;
  Field field = Field::kFull;
};

// The fighters of a script's trial, and the slot in which the owner has the script. The table "SkillTrial" says which
// slot that is, and what else the script needs. If it names no slot, the script's name and triggers decide.
class TrialCast {
 public:
  enum class Slot { kRegular, kCard, kUnique, kDebut, kPassive, kCombo, kEnvironment };
  static constexpr Name kOwnerId = "owner";

  // Throws if the library has no such script.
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
