#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "qel/battle/core/players/BattleOperation.h"
#include "qel/battle/interactor/BattleDirector.h"

class RTPVPService;

// Runs a real-time battle of two players. The battle server sends frame after frame to both games, each with the
// operations that happen in it. The simulation doesn't run further than the server's last frame until `displayToTheEnd`
// is called.
class RTPVPBattleDirector : public BattleDirector {
 public:
  RTPVPBattleDirector(const Ref<DualPlayerBattleSession>& session, const Ref<RTPVPService>& service);

  // Also tells the server that this game is ready.
  void start() override;
  bool update(int64_t ms) override;

  // Sends an operation of this game's player, for a frame that is still some way ahead. Returns false if nothing can be
  // sent now. The callback hears whether the battle has accepted the operation.
  bool sendMessage(Name operation, const OperationArgs& args, OperationCallback callback);
  // Takes in a push of the server: {`frameDatas` [{`frame`, `ops`}]}.
  void syncFrameEvent(const Value& push);

  std::unique_ptr<BattlePlayerController> createPlayerController(const BattlePlayer& player) override;
  std::optional<int64_t> getNetDelay() const;
  // Sets a function that hears how long the player's operations took to come back: the mean in seconds, as a negative
  // number.
  void setComboOffsetFunc(Callback<void(double)> function) { _comboOffsetFunc = std::move(function); }

  // Makes the scene play faster if it has fallen behind the server.
  void clientSpeedUp();
  static double calcSpeedScale(int lag);
  // Lets the battle run to its end without the server. No operation can be sent from then on.
  void displayToTheEnd() { _maxReachableFrame.reset(); }
  // Stops counting how long the server has been silent, until it sends the next frame.
  void repairHome() { _silence.reset(); }

  // Takes the server's state of the battle at a checkpoint and returns the first difference from the state here, in
  // words. Returns "" if there is none or if the checkpoint isn't kept here.
  std::string findDifference(int frame, const Value& serverState) const;

 protected:
  std::optional<int> getMaxReachableFrame() const override { return _maxReachableFrame; }
  void didStepFrame(int frame) override;
  void onDispose() override;

 private:
  struct Pending {
    int id, frame;
    double sentAt;  // the wall clock, in seconds
    OperationCallback callback;
  };
  struct Checkpoint {
    int frame;
    std::vector<std::string> state;
  };

  void dropLateOperations();
  // Takes in one frame. Returns the round-trip times of the player's own operations in it, in seconds.
  std::vector<double> syncFrame(int frame, const Value& operations);
  std::optional<Pending> takePending(int id);
  void confirmFrames();

  Ref<RTPVPService> _service;
  std::optional<int> _maxReachableFrame;
  std::optional<int64_t> _silence;  // ms since the server last sent a frame; without a value, they aren't counted
  int _lastConfirmedFrame = 0;
  int _lastOperationId = 0;
  std::deque<Pending> _pending;  // the player's operations that haven't come back, the oldest first
  Value _info = Value::map();    // round-trip times and checksums, which go to the server with the next confirmation
  Callback<void(double)> _comboOffsetFunc;
  std::deque<Checkpoint> _checkpoints;
};
