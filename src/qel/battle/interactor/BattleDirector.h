#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "foundation/DisposableObject.h"

class BattlePlayer;
class BattlePlayerController;
class BattleSimulator;
class DualPlayerBattleSession;

// What shows a battle's records on the screen.
class IBattleInterpreter {
 public:
  virtual void startInterpreting() {}
  // Shows what the frame holds.
  virtual void interpretFrame(int frame) = 0;
  // The records end before this frame.
  virtual bool hasReachedEnding(int frame) const = 0;

 protected:
  ~IBattleInterpreter() = default;
};

// Drives a battle by the scene's time: steps the simulation and lets the interpreter show each frame.
// Without a session it plays the interpreter's records alone.
class BattleDirector : public DisposableObject {
 public:
  ~BattleDirector() override;

  void setBattleSession(const Ref<DualPlayerBattleSession>& session);
  // Null in a replay.
  BattleSimulator* getBattleSimulator() const;
  void setBattleInterpreter(IBattleInterpreter* interpreter) { _interpreter = interpreter; }

  virtual void start();
  // So much of the scene's time has passed. False once there is nothing more to come.
  virtual bool update(int64_t ms);
  void pause() { _isPaused = true; }
  void resume() { _isPaused = false; }

  // Frames that were played so far.
  int getFrameCount() const { return _frameCount; }
  // For a player of the battle; null in a replay.
  virtual std::unique_ptr<BattlePlayerController> createPlayerController(const BattlePlayer& player) = 0;

 protected:
  // The last frame that may be played now; nothing: no limit.
  virtual std::optional<int> getMaxReachableFrame() const { return {}; }
  virtual void didStepFrame(int /*frame*/) {}
  void onDispose() override;

 private:
  bool playFrame();

  Ref<DualPlayerBattleSession> _session;
  IBattleInterpreter* _interpreter = nullptr;
  int _interval = 50;
  int64_t _time = 0;  // that has passed and isn't played yet
  int _frameCount = 0;
  bool _isPaused = false;
};
