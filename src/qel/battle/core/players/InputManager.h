#pragma once

#include <deque>
#include <vector>

#include "qel/battle/core/players/BattleOperation.h"

// The operations that wait for their frame, and those that were carried out: with the seeds they are
// enough to fight the battle again.
class InputManager {
 public:
  void addInputAtFrame(int frame, Name player, Name operation, const OperationArgs& args = {},
                       OperationCallback callback = {});
  // As soon as the simulation can.
  void appendInput(Name player, Name operation, const OperationArgs& args = {}, OperationCallback callback = {});

  // The frame that comes next.
  void setFrame(int frame) { _frame = frame; }
  // The next one of the frame, in order of arrival; it goes into the history.
  bool takeInput(int frame, BattleInput& input);
  // The one just taken wasn't for the battle.
  void forgetTakenInput() { _history.pop_back(); }

  const std::vector<BattleInput>& getHistory() const { return _history; }
  // [frame, player, operation, arguments] each.
  Value dumpInputHistory() const;
  void restoreInputs(const Value& history);

 private:
  int _frame = 0;
  std::deque<BattleInput> _waiting;  // by frame, then arrival
  std::vector<BattleInput> _history;
};
