#pragma once

#include "qel/battle/core/ai/BattleAIScheduler.h"
#include "qel/battle/core/players/BattlePlayerController.h"
#include "server/battle/ComputerMood.h"

class BattlePlayer;
class BattleSimulator;

// The computer as one side of a real-time battle. It watches the room's own simulation and never changes it: the room
// takes its operations like a person's, and carries them out in a later frame.
class ComputerSide : public BattlePlayerController {
 public:
  using Filer = Callback<void(Name operation, const OperationArgs& args, OperationCallback callback)>;

  // Make it before the battle's first frame. `skill` goes from 0 to 1. `file` hands an operation to the room.
  ComputerSide(BattleSimulator& simulator, BattlePlayer& player, double skill, Filer file, ComputerMood::Acts acts);
  ~ComputerSide() override;

  // Returns the battle data with fighters who time their combos as well as that skill.
  static Value train(Value team, double skill);

  ComputerMood& getMood() { return _mood; }

  bool sendOpCommand(Name operation, const OperationArgs& args, OperationCallback callback) override;

 private:
  class Strategy;

  Filer _file;
  ComputerMood _mood;
  std::unique_ptr<Strategy> _strategy;
  BattleAIScheduler _scheduler;
};
