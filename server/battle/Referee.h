#pragma once

#include <deque>
#include <vector>

#include "qel/battle/session/DualPlayerBattleSession.h"

// Fights a battle again from the inputs that a game has sent. Side A may have done anything. Side B is played once more
// by its own strategy, which must do exactly what the inputs say, at the same frames. So a game can't win by telling
// its enemies to stand still.
class Referee : private IBattleTicker, private BattlePlayerController {
 public:
  // The session must have been built but not begun, and nobody else may step it from here on.
  explicit Referee(DualPlayerBattleSession& session);

  // Fights the battle to its end. Returns false if these can't be the inputs of this battle. `inputs` must live as long
  // as the battle.
  bool replay(const Value& inputs);

  // The most frames of a battle, which is an hour. Without a time limit it might never end.
  static constexpr int kMostFrames = 72000;

 private:
  class Deaf : public BattlePlayerController {
    bool sendOpCommand(Name, const OperationArgs&, OperationCallback) override { return true; }
  };

  bool fileInputs(const Value& inputs);
  bool sendOpCommand(Name operation, const OperationArgs& args, OperationCallback callback) override;
  void tick(int) override {}
  bool claimInput(const BattleInput& input) override;
  bool isRivalKeptWaiting() const;

  BattleSimulator& _simulator;
  Name _own, _rival;
  Deaf _deaf;
  // What side B's strategy wants to do, and the inputs haven't confirmed yet.
  std::deque<BattleInput> _wanted;
  // The callbacks of what the inputs have confirmed, in their order.
  std::vector<OperationCallback> _callbacks;
  bool _isForged = false;
};
