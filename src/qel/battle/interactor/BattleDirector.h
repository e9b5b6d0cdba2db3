#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "foundation/DisposableObject.h"

class BattlePlayer;
class BattlePlayerController;
class BattleSimulator;
class DualPlayerBattleSession;

// Shows a battle's records on the screen.
class IBattleInterpreter {
 public:
  virtual void startInterpreting() {}
  // Shows what happens in a frame.
  virtual void interpretFrame(int frame) = 0;
  // True if the records end before the frame.
  virtual bool hasReachedEnding(int frame) const = 0;

 protected:
  ~IBattleInterpreter() = default;
};

// Runs a battle as the scene's time passes: steps the simulation and has the interpreter show each frame. Without a
// session, it replays the interpreter's records.
class BattleDirector : public DisposableObject {
 public:
  ~BattleDirector() override;

  void setBattleSession(const Ref<DualPlayerBattleSession>& session);
  // Returns null in a replay.
  BattleSimulator* getBattleSimulator() const;
  void setBattleInterpreter(IBattleInterpreter* interpreter) { _interpreter = interpreter; }

  virtual void start();
  // Lets `ms` of the scene's time pass. Returns false once the battle is over.
  virtual bool update(int64_t ms);
  void pause() { _isPaused = true; }
  void resume() { _isPaused = false; }

  // Returns the number of frames that have been played.
  int getFrameCount() const { return _frameCount; }
  // Returns the controller with which a player of the battle gives orders. Null in a replay.
  virtual std::unique_ptr<BattlePlayerController> createPlayerController(const BattlePlayer& player) = 0;

 protected:
  // Returns the last frame that may be played now, or `std::nullopt` if there is no limit.
  virtual std::optional<int> getMaxReachableFrame() const { return {}; }
  virtual void didStepFrame(int /*frame*/) {}
  void onDispose() override;

 private:
  bool playFrame();

  Ref<DualPlayerBattleSession> _session;
  IBattleInterpreter* _interpreter = nullptr;
  int _interval = 50;
  int64_t _time = 0;  // ms that have passed and aren't played yet
  int _frameCount = 0;
  bool _isPaused = false;
};
