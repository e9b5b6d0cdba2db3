#pragma once

#include <cmath>
#include <string>
#include <string_view>

#include "engine/anim/Skeleton.h"
#include "engine/nodes/Node.h"
#include "foundation/DisposableObject.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutHpBar.h"

// Base of the lane runner's hero and enemies: a figure with its health, which moves by a fixed step each frame.
class BreakoutActor : public DisposableObject {
 public:
  struct Playing {
    // How often the animation plays: -1 for ever; 0 shows it paused.
    int loop = 1;
    int start = 0;
  };
  static constexpr Playing kForever{-1, 0};
  static constexpr int kRoleAnimTag = 101;

  Node* getView() const { return _node.get(); }
  float getX() const { return _node->getPosition().x; }
  kBreakoutRoad getRoad() const { return _road; }
  float getModelWidth() const { return _modelSize.width * std::abs(_node->getScaleX()); }
  float getModelHeight() const { return _modelSize.height * std::abs(_node->getScaleY()); }
  int64_t getHp() const { return _hp; }
  int64_t getMaxHp() const { return _maxHp; }
  static std::string getDefaultDescFile() { return "asset/anim/H009.skel"; }

  // Plays an animation, unless the actor is busy. The callback runs after the last play; with `isBusy`, the actor is
  // busy until then.
  void switchState(std::string_view state, Playing playing, Callback<void()> callback = {}, bool isBusy = false);
  const std::string& getState() const { return _state; }
  bool isBusyState() const { return _isBusy; }
  void setBusyState(bool isBusy) { _isBusy = isBusy; }

  // Returns how far, in points, something with that speed moves in a frame.
  static float getStep(float speed);
  // Sets the step from the actor's speed and that of the ground. An actor who is faster than the ground then heads for
  // the window's right edge, any other for its left edge.
  void updateSpeed(float speed, float bgSpeed);
  // Like `updateSpeed`, but also starts the movement.
  void setMoveSpeed(float speed, float bgSpeed);
  // Starts the movement, unless the actor is moving already. The callback runs when a movement to the right has reached
  // its target; one to the left ends with `onLeftArrival`.
  void moveWithDuration(Callback<void()> callback = {});
  void stopMoving() { _isMoving = false; }

  void addHpLabel(int64_t damage);
  static void playSound(std::string_view file, double chance);

 protected:
  BreakoutActor(Node* mainNode, const std::string& modelId, kBreakoutRoad road, int64_t maxHp);

  // Shows the figure in a node as large as `_modelSize`.
  void showFigure(const Ref<Skeleton>& figure, float scale, float x);
  void headFor(float step, float targetX);
  // Takes health, and shows the bar for `barSeconds`. Returns the health that is left.
  int64_t loseHp(int64_t damage, float barSeconds);

  virtual void update(float seconds);
  virtual void onLeftArrival() = 0;
  // Called after an animation's last play, and after its callback.
  virtual void onAnimationEnd() = 0;
  void onDispose() override;

  const Value _model;
  const Ref<Node> _node = make<Node>(), _modelNode = make<Node>();
  const Ref<BreakoutHpBar> _hpBar;
  Ref<Skeleton> _heroModel;
  Size _modelSize;
  kBreakoutRoad _road;
  float _moveStep = 0;

 private:
  void move();
  void onPlayCompleted();

  int64_t _hp, _maxHp;
  std::string _state;
  int _playsLeft = 0;
  Callback<void()> _onPlayed, _onArrived;
  float _runningX = 0, _targetX = 0;
  bool _isBusy = false, _isMoving = false, _isMoveToLeft = false;
};
