#pragma once

#include "foundation/Value.h"
#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/Name.h"

// What a player does in a battle, and what an automatic player does: "UseCard" {actor, idx, id, grade},
// "ExertUnique" {actor, grade}, "RegularAction" {actor, grade}, "SwitchTarget" {cellNo} or "random",
// "SpawnUnit" {id, idx, cellNo}, "RefreshCards", "BreakCombo" {actor}, "Auto" {isAuto}, "ResetEnergy",
// "Leave".
struct OperationArgs {
  Name actor, id;
  int idx = 0;
  int cellNo = 0;
  ComboGrade grade = ComboGrade::kNone;
  bool isRandom = false, isAuto = false;
  // Which operation of a lesson the player's screen takes it for: {"$op_id", "$args"}.
  Name lessonId;

  static OperationArgs fromValue(const Value& args);
  Value toValue() const;
};

// Gets whether the operation was accepted, and why not.
using OperationCallback = Callback<void(bool isAccepted, const Value& reason)>;

struct BattleInput {
  int frame = 0;
  Name player;
  Name operation;
  OperationArgs args;
  OperationCallback callback;
};
