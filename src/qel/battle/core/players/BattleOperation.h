#pragma once

#include "foundation/Value.h"
#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/Name.h"

// The arguments of an operation, by which a person or an automatic player acts in a battle. The operations are
// "UseCard" {actor, idx, id, grade}, "ExertUnique" {actor, grade}, "RegularAction" {actor, grade}, "SwitchTarget"
// {cellNo} or "random", "SpawnUnit" {id, idx, cellNo}, "RefreshCards", "BreakCombo" {actor}, "Auto" {isAuto},
// "ResetEnergy" and "Leave".
struct OperationArgs {
  Name actor, id;
  int idx = 0;
  int cellNo = 0;
  ComboGrade grade = ComboGrade::kNone;
  bool isRandom = false, isAuto = false;
  // In a lesson, the id of the lesson's operation that this one fulfils, as the player's screen has recognised it.
  // Empty if there is none. In plain data it is the "$op_id" of {"$op_id", "$args"}.
  Name lessonId;

  static OperationArgs fromValue(const Value& args);
  Value toValue() const;
};

// Called with whether the operation was accepted, and with the reason if it wasn't.
using OperationCallback = Callback<void(bool isAccepted, const Value& reason)>;

struct BattleInput {
  int frame = 0;
  Name player;
  Name operation;
  OperationArgs args;
  OperationCallback callback;
};
