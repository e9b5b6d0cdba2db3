#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutActor.h"

class BreakoutWaves;

// An enemy who runs at the hero, or the boss, who runs away from the hero: a row of "MiniBreakEnemy".
class BreakoutEnemy : public BreakoutActor {
 public:
  enum class LiveState { Dead = -1, Lived = 1 };
  static constexpr float kRoleScale = 0.5814f;

  BreakoutEnemy(Node* mainNode, const std::string& enemyId, kBreakoutRoad road, std::string_view skelAnimGroup = {});
  void setFactory(BreakoutWaves* factory) { _factory = factory; }
  void setIsShowTime(bool isShowTime) { _isShowTime = isShowTime; }

  bool isBoss() const { return _config["EnemyType"] == "BOSS"; }
  bool isLive() const { return _liveState == LiveState::Lived; }
  bool getIsHurt() const { return _isHurt; }
  int64_t getDamage() const { return _config["Damage"].asInt(); }
  // Returns the figure's x in the main node.
  float getFigureX() const { return getX() + (isBoss() ? 0 : _modelSize.width / 2); }
  // Returns the length of the animation in seconds.
  float getAnimTime(std::string_view animation) const;
  // Lets the figure face left with -1, right with 1.
  void setForward(float forward) { _modelNode->setScale(forward, 1); }
  float getForward() const { return _modelNode->getScaleX(); }
  bool canChangeState(std::string_view state) const;

  bool canAttack() const { return isLive() && !isBusyState() && !_isAttacked; }
  void doAttackAction();
  void doHurtAction(int64_t damage);
  // Ends a hurt of the boss. A boss without health falls only now.
  void finishHurtAct();
  void doDieAction();
  void moveToCenter();

 protected:
  // Called when the enemy has left the screen, or has been thrown off it.
  virtual void leave() { dispose(); }
  void onLeftArrival() override;
  void onAnimationEnd() override;
  void onDispose() override;

  BreakoutWaves* _factory = nullptr;

 private:
  void runOn();
  void die();
  void repel();
  void thrown();
  void bossThrown();
  void land();

  Value _config;
  LiveState _liveState = LiveState::Lived;
  bool _isHurt = false, _isAttacked = false, _isShowTime = false;
};

// An enemy that `NewBreakoutEnemyFactory` has made, and that only the factory disposes of.
class NewBreakoutEnemy : public BreakoutEnemy {
 public:
  using BreakoutEnemy::BreakoutEnemy;

 protected:
  void leave() override;
};
