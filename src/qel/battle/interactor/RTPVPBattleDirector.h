#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "qel/battle/core/players/BattleOperation.h"
#include "qel/battle/interactor/BattleDirector.h"

class RTPVPService;

// A battle between two people. The battle server releases frame after frame to both clients, each with
// the operations that happen at it; the simulation never runs ahead of that.
class RTPVPBattleDirector : public BattleDirector {
 public:
  RTPVPBattleDirector(const Ref<DualPlayerBattleSession>& session, const Ref<RTPVPService>& service);

  // Tells the server that this client is ready.
  void start() override;
  bool update(int64_t ms) override;

  // An operation of the own player, for a frame some way ahead. False when nothing can be sent now. The
  // callback hears whether the battle took it.
  bool sendMessage(Name operation, const OperationArgs& args, OperationCallback callback);
  // A push of the server: {frameDatas: [{frame, ops}]}.
  void syncFrameEvent(const Value& push);

  std::unique_ptr<BattlePlayerController> createPlayerController(const BattlePlayer& player) override;
  std::optional<int64_t> getNetDelay() const;
  // Told the mean round trip, in seconds and below 0, of own operations that came back.
  void setComboOffsetFunc(Callback<void(double)> function) { _comboOffsetFunc = std::move(function); }

  // Tells the scene to play faster when it has fallen behind.
  void clientSpeedUp();
  static double calcSpeedScale(int lag);
  // From now on the battle runs freely to its end, and nothing can be sent.
  void displayToTheEnd() { _maxReachableFrame.reset(); }
  // The server's silence doesn't count until it is heard again.
  void repairHome() { _silence.reset(); }

  // The first thing in which this battle differed from the server's at a checkpoint, in words.
  std::string findDifference(int frame, const Value& serverState) const;

 protected:
  std::optional<int> getMaxReachableFrame() const override { return _maxReachableFrame; }
  void didStepFrame(int frame) override;
  void onDispose() override;

 private:
  struct Pending {
    int id, frame;
    double sentAt;  // wall clock, in seconds
    OperationCallback callback;
  };
  struct Checkpoint {
    int frame;
    std::vector<std::string> state;
  };

  void dropLateOperations();
  // Applies one released frame; gives the round trips of own operations in it.
  std::vector<double> syncFrame(int frame, const Value& operations);
  std::optional<Pending> takePending(int id);
  void confirmFrames();

  Ref<RTPVPService> _service;
  std::optional<int> _maxReachableFrame;
  std::optional<int64_t> _silence;  // ms since the server last released a frame
  int _lastConfirmedFrame = 0;
  int _lastOperationId = 0;
  std::deque<Pending> _pending;  // the oldest first
  Value _info = Value::map();    // for the next confirmation
  Callback<void(double)> _comboOffsetFunc;
  std::deque<Checkpoint> _checkpoints;
};
