#pragma once

#include <deque>
#include <vector>

#include "qel/battle/session/DualPlayerBattleSession.h"

// Fights a battle again from the inputs that a game has sent. Side A may have done anything. Side B is played by its
// own strategy once more, which must want just what the inputs say, at the same frames: enemies that were told to stand
// still don't count.
class Referee : private IBattleTicker, private BattlePlayerController {
 public:
  // The session is built and hasn't begun. It isn't stepped by anybody else from here on.
  explicit Referee(DualPlayerBattleSession& session);

  // To its end. False when these can't be the inputs of this battle, which needs them for as long as it lives.
  bool replay(const Value& inputs);

  // A battle without a time limit may stand still: an hour at most.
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
  // What side B's strategy has sent, and the inputs haven't confirmed yet.
  std::deque<BattleInput> _wanted;
  // Of its confirmed ones, in their order.
  std::vector<OperationCallback> _callbacks;
  bool _isForged = false;
};
