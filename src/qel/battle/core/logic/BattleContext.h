#pragma once

#include "foundation/Random.h"
#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/core/field/BattleField.h"
#include "qel/battle/core/records/ProcessRecorder.h"

class BattleEventDispatcher;
class BattleSkillSystem;
class BuffSystem;
class CommonBattleLogic;
class FormationSystem;
class HealthSystem;
class IBattleStatist;
class ISkillWatcher;
class RageSystem;
class SkillLibrary;

// What the parts of one battle share: its clock, its random numbers, its field, and the way to each other.
struct BattleContext {
  BattleContext(const BattleSetup& setup, const SkillLibrary& skills)
      : constants(setup.constants), random(setup.logicSeed), field(setup.fieldCapacity), library(skills) {}

  const BattleConstants constants;
  // The frame that is being simulated, and its battle time in ms, which also passes while the logic time stands still.
  int currentFrame = 0;
  int64_t currentTime = 0;

  Random random;
  BattleField field;
  ProcessRecorder recorder;  // false when nothing is recorded
  IBattleStatist* statist = nullptr;
  ISkillWatcher* skillWatcher = nullptr;
  const SkillLibrary& library;

  CommonBattleLogic* coreBattleLogic = nullptr;
  BattleEventDispatcher* eventCenter = nullptr;
  HealthSystem* healthSystem = nullptr;
  RageSystem* rageSystem = nullptr;
  BuffSystem* buffSystem = nullptr;
  FormationSystem* formationSystem = nullptr;
  BattleSkillSystem* skillSystem = nullptr;
};
