#pragma once

#include <deque>
#include <vector>

#include "qel/battle/core/players/BattleOperation.h"

// The players' operations: those that wait for their frame, and those that the battle has handled. Together with the
// battle's setup they are enough to fight the battle again.
class InputManager {
 public:
  void addInputAtFrame(int frame, Name player, Name operation, const OperationArgs& args = {},
                       OperationCallback callback = {});
  // Adds an input for the next frame.
  void appendInput(Name player, Name operation, const OperationArgs& args = {}, OperationCallback callback = {});

  // Sets the number of the next frame.
  void setFrame(int frame) { _frame = frame; }
  // Takes the next input that is due at the frame, in order of arrival, and adds it to the history. Returns false if
  // there is none.
  bool takeInput(int frame, BattleInput& input);
  // Removes the last input from the history. Call it if a guide has kept the input from the battle.
  void forgetTakenInput() { _history.pop_back(); }

  const std::vector<BattleInput>& getHistory() const { return _history; }
  // Returns the history as a list of [frame, player, operation, arguments].
  Value dumpInputHistory() const;
  void restoreInputs(const Value& history);

 private:
  int _frame = 0;
  std::deque<BattleInput> _waiting;  // by frame, then arrival
  std::vector<BattleInput> _history;
};
