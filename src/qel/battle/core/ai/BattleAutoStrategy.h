#pragma once

class BattlePlayerController;
struct BattleContext;

// Plays one side by itself. What it wants done goes through the side's controller, like a person's taps.
class BattleAutoStrategy {
 public:
  virtual ~BattleAutoStrategy() = default;

  // Before `start`.
  void setController(BattlePlayerController* controller) { _controller = controller; }

  // Once, when the battle begins, whether enabled or not.
  virtual void start(BattleContext&) {}
  // Once a frame while enabled.
  virtual void step(int /*frameInterval*/) {}

  bool isEnabled() const { return _isEnabled; }
  virtual void setIsEnabled(bool isEnabled) { _isEnabled = isEnabled; }

 protected:
  BattlePlayerController* _controller = nullptr;

 private:
  bool _isEnabled = true;
};
