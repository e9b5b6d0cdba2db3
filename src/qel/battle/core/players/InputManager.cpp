/*
 * Queues operations by frame and moves each to the history as it is taken. The dumped history has
 * the form that `restoreInputs` reads, so a battle can be fought again from it.
 */
#include "qel/battle/core/players/InputManager.h"

#include <algorithm>

void InputManager::addInputAtFrame(int frame, Name player, Name operation, const OperationArgs& args,
                                   OperationCallback callback) {
  // The upper bound lies behind all inputs of the same frame, which keeps them in order of
  // arrival.
  const auto place = std::upper_bound(_waiting.begin(), _waiting.end(), frame,
                                      [](int f, const BattleInput& input) { return f < input.frame; });
  _waiting.insert(place, {frame, player, operation, args, std::move(callback)});
}

void InputManager::appendInput(Name player, Name operation, const OperationArgs& args, OperationCallback callback) {
  addInputAtFrame(_frame, player, operation, args, std::move(callback));
}

bool InputManager::takeInput(int frame, BattleInput& input) {
  if (_waiting.empty() || _waiting.front().frame > frame) return false;
  input = std::move(_waiting.front());
  _waiting.pop_front();
  // An overdue input gets the frame at which it is really taken. One meant for frame 5 but taken
  // at 8 is kept as 8, so a replay handles it at the same point. The history goes without the
  // callback.
  input.frame = frame;
  _history.push_back({frame, input.player, input.operation, input.args, {}});
  return true;
}

Value InputManager::dumpInputHistory() const {
  Value history = Value::list();
  for (const BattleInput& input : _history) {
    Value entry = Value::list({input.frame, input.player.text(), input.operation.text()});
    if (const Value args = input.args.toValue(); !args.isNothing()) entry.add(args);
    history.add(std::move(entry));
  }
  return history;
}

void InputManager::restoreInputs(const Value& history) {
  for (const Value& entry : history.items())
    addInputAtFrame(entry[0].asInt32(), Name::fromValue(entry[1]), Name::fromValue(entry[2]),
                    OperationArgs::fromValue(entry[3]));
}
