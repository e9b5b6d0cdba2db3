#pragma once

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/core/basics/SmallList.h"
#include "qel/battle/core/skills/SkillLibrary.h"

class BattleEntity;

// One skill of one owner: a script, with the settings of this owner.
class BattleSkill {
 public:
  // Throws if the library has no such script.
  BattleSkill(const SkillData& data, SkillKind kind, BattleEntity& owner, const SkillLibrary& library);

  Name getId() const { return _data->id; }
  SkillKind getKind() const { return _kind; }
  int getLevel() const { return _data->level; }
  BattleEntity& getOwner() const { return *_owner; }
  const SkillPrototype& getPrototype() const { return *_prototype; }

  // Returns the action that runs when an owner with this figure uses the skill: the one for the figure, else "main".
  // Null if there is neither.
  const BattleSkillAction* getEntryAction(Name figureState) const;
  bool isEntryAction(const BattleSkillAction& action) const {
    return &action == _main || !action.getFigureStates().empty();
  }

  // Returns a number from the skill's data, or else the script's default. Throws if there is no such setting.
  double getSetting(Name name) const;
  struct DamageFactors {
    double k1 = 1, k2 = 1, k3 = 0;
  };
  const DamageFactors& getDamageFactors() const { return _damageFactors; }

 private:
  const SkillData* _data;
  SkillKind _kind;
  BattleEntity* _owner;
  const SkillPrototype* _prototype;
  const BattleSkillAction* _main;
  DamageFactors _damageFactors;
  SmallList<SkillPrototype::Setting, 2> _settings;  // from the skill's data; they count before the script's defaults
};
