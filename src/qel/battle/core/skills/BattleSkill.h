#pragma once

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/core/basics/SmallList.h"
#include "qel/battle/core/skills/SkillLibrary.h"

class BattleEntity;

// One skill of one owner: a script with this owner's settings.
class BattleSkill {
 public:
  // Throws when the library has no such script.
  BattleSkill(const SkillData& data, SkillKind kind, BattleEntity& owner, const SkillLibrary& library);

  Name getId() const { return _data->id; }
  SkillKind getKind() const { return _kind; }
  int getLevel() const { return _data->level; }
  BattleEntity& getOwner() const { return *_owner; }
  const SkillPrototype& getPrototype() const { return *_prototype; }

  // The action that runs when the skill is used by an owner of this figure: the one made for the
  // figure, else "main". Null when there is none.
  const BattleSkillAction* getEntryAction(Name figureState) const;
  bool isEntryAction(const BattleSkillAction& action) const {
    return &action == _main || !action.getFigureStates().empty();
  }

  // The number of the script's setting of that name.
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
  SmallList<SkillPrototype::Setting, 2> _settings;  // those that the data changes
};
