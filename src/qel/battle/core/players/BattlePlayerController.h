#pragma once

#include "qel/battle/core/players/InputManager.h"

// How one side is played: by a person through the scene, or by a strategy.
class BattlePlayerController {
 public:
  virtual ~BattlePlayerController() = default;

  // Sends an operation to the battle. Returns false if nothing can be sent now. The callback gets whether the battle
  // has accepted the operation, and the reason if it hasn't.
  virtual bool sendOpCommand(Name operation, const OperationArgs& args = {}, OperationCallback callback = {}) = 0;
};

// Adds the operations straight to the battle on this machine.
class LocalPlayerController : public BattlePlayerController {
 public:
  LocalPlayerController(InputManager& inputs, Name player) : _inputs(inputs), _player(player) {}

  bool sendOpCommand(Name operation, const OperationArgs& args = {}, OperationCallback callback = {}) override {
    _inputs.appendInput(_player, operation, args, std::move(callback));
    return true;
  }
  bool runCommand(Name operation, const OperationArgs& args = {}, OperationCallback callback = {}) {
    return sendOpCommand(operation, args, std::move(callback));
  }

 private:
  InputManager& _inputs;
  Name _player;
};
