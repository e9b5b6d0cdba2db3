#pragma once

class BattlePlayerController;
struct BattleContext;

// Plays one side automatically. Its operations go through the side's controller, like a person's taps.
class BattleAutoStrategy {
 public:
  virtual ~BattleAutoStrategy() = default;

  // Call it before `start`.
  void setController(BattlePlayerController* controller) { _controller = controller; }

  // Called once when the battle begins, even if the strategy is disabled.
  virtual void start(BattleContext&) {}
  // Called once a frame while the strategy is enabled.
  virtual void step(int /*frameInterval*/) {}

  bool isEnabled() const { return _isEnabled; }
  virtual void setIsEnabled(bool isEnabled) { _isEnabled = isEnabled; }

 protected:
  BattlePlayerController* _controller = nullptr;

 private:
  bool _isEnabled = true;
};
