#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutActor.h"

// The running hero. His speed counts against the boss's; a hurt throws him off the screen, and he comes back some way
// behind and immune for a while.
class NewBreakoutRoleObject : public BreakoutActor {
 public:
  struct Delegate {
    Callback<void()> attackEndCallBack;
    Callback<void(std::string_view bubbleType)> showRoleBubble;
  };
  static constexpr float kRoleScale = 0.45f;

  // {`maxHp`, `distance`: the ground lost at a hurt, `immortalTime`: ms}
  NewBreakoutRoleObject(Node* mainNode, const std::string& modelId, const Value& data);
  void setDelegate(Delegate delegate) { _delegate = std::move(delegate); }

  kRoleStatus getRoleState() const { return _roleState; }
  bool getIsInImmortalTime() const { return _isInImmortalTime; }
  Node* getAttackRect() const { return _attackArea.get(); }

  void start(float speed, float bossSpeed);
  // Steps of {`speed`, `time`: ms until the next}.
  void changeSpeed(const Value& speedConfig);
  void changeInitSpeed(float speed, float bgSpeed);
  // At once, in any state.
  void changeRoad(kBreakoutRoad road);

  bool canHurt() const { return !_isInImmortalTime && _roleState == kRoleStatus::kNormal; }
  void doHurtAction(int64_t damage);
  void doAttackAction();

  void moveToBoss(float targetX, float step, Callback<void()> callback);
  void doAttackBossAction();
  void downSpeed();
  void doWin();

  // Dropped while another shows.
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
  // Milliseconds to go, of the waits that run.
  std::optional<float> _hurtWait, _immunity, _stepWait;
  bool _isInImmortalTime = false, _isPaused = false, _hasWon = false;
};
