#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutActor.h"

// The hero of the lane runner. Their speed is relative to the boss's. A hurt throws them off the screen. They come back
// some way behind, and can't be hurt for a while.
class NewBreakoutRoleObject : public BreakoutActor {
 public:
  struct Delegate {
    Callback<void()> attackEndCallBack;
    Callback<void(std::string_view bubbleType)> showRoleBubble;
  };
  static constexpr float kRoleScale = 0.45f;

  // `data` is {`maxHp`, `distance`: the ground that a hurt costs, `immortalTime`: milliseconds}.
  NewBreakoutRoleObject(Node* mainNode, const std::string& modelId, const Value& data);
  void setDelegate(Delegate delegate) { _delegate = std::move(delegate); }

  kRoleStatus getRoleState() const { return _roleState; }
  bool getIsInImmortalTime() const { return _isInImmortalTime; }
  Node* getAttackRect() const { return _attackArea.get(); }

  void start(float speed, float bossSpeed);
  // Takes steps of {`speed`, `time`: milliseconds until the next step}.
  void changeSpeed(const Value& speedConfig);
  void changeInitSpeed(float speed, float bgSpeed);
  // Changes the lane at once, in any state.
  void changeRoad(kBreakoutRoad road);

  bool canHurt() const { return !_isInImmortalTime && _roleState == kRoleStatus::kNormal; }
  void doHurtAction(int64_t damage);
  void doAttackAction();

  void moveToBoss(float targetX, float step, Callback<void()> callback);
  void doAttackBossAction();
  void downSpeed();
  void doWin();

  // Shows a speech bubble, unless another one is still there.
  void showBubble(std::string_view text);

 protected:
  void update(float seconds) override;
  void onLeftArrival() override;
  void onAnimationEnd() override;

 private:
  void playFaster(std::string_view state, float timeScale, void (NewBreakoutRoleObject::*onEnd)());
  void knockBack();
  void returnFromHurt();
  void onReturned();
  void endImmunity();
  void onAttackEnd();
  void applySpeedStep();

  Value _data;
  Delegate _delegate;
  Ref<Node> _attackArea = make<Node>(), _bubble;
  kRoleStatus _roleState = kRoleStatus::kNormal;
  float _bossSpeed = Breakout::kBossSpeed, _initMoveStep = 0, _hurtX = 0;
  int64_t _lastDamage = 0;
  Value _speedConfig;
  size_t _speedIndex = 0;
  // The milliseconds that are left of each wait; `std::nullopt` for one that isn't running.
  std::optional<float> _hurtWait, _immunity, _stepWait;
  bool _isInImmortalTime = false, _isPaused = false, _hasWon = false;
};
