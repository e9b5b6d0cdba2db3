#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"
#include "qel/gameplay/events/miniGame/view/Bursts.h"
#include "qel/gameplay/events/miniGame/view/MiniGameScreen.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutBg.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutHand.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutScreenEffect.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutWaves.h"
#include "qel/gameplay/events/miniGame/view/breakout/NewBreakoutRoleObject.h"

// The screen of the lane runner. The player chases the boss through three lanes of enemies. Once the hero is close to
// the boss, no more enemies come. When the last one is gone, the show time begins: a few seconds in which each press
// hits the boss. Takes {`pointId`, `stagePointId`}.
class NewBreakoutMediator : public MiniGameScreen, private BreakoutWaves::Delegate {
 public:
  enum class Phase { kReady, kChase, kClearing, kClosingIn, kShowTime, kOver };

  void setupUIViewHierarchy(const Value& data) override;
  std::string getMusicId() const override { return "Mus_Arena_Battle"; }

  Phase getPhase() const { return _phase; }
  const NewBreakoutRoleObject& getHero() const { return *_hero; }
  const BreakoutWaves& getWaves() const { return *_waves; }

 protected:
  bool usesPlay() const override { return false; }
  void onPauseChanged(bool isPaused) override;
  void leaveRun() override { dismiss(); }
  void playAgain() override { begin(); }
  void onDispose() override;

 private:
  void setUpRun();
  void begin();
  void startChase();
  void clearRun();
  void finish(bool isWin);

  void update(float seconds);
  void showProgress();
  void letEnemiesAttack();
  void hurtHero(int64_t damage);
  void watchGap();
  float getGap() const;

  void onTouchField(Node* field, TouchEventType type);
  void attack();
  // Hurts the living enemies on the hero's lane between these places. Returns true if there was any.
  bool strikeLane(float fromX, float toX, int64_t damage);
  void playCard(int64_t damage);
  void playUniqueSkill();
  void hitBoss(int64_t damage);
  void updateShowTime(float seconds);
  void say(std::string_view bubbleType);

  void dieCallback(bool isBoss, const std::string& enemyId) override;
  void doFinalEffect() override;
  void showLetter() override { finish(true); }
  void changeRoleSpeed() override;
  float getBgSpeed() const override { return _bg->getSpeed(); }
  void moveToCenter() override;

  std::string _stagePointId;
  Value _point;
  Ref<Node> _run, _lanes;
  Ref<Bursts> _sparks;
  BreakoutBg* _bg = nullptr;
  BreakoutScreenEffect* _effects = nullptr;
  BreakoutHand* _hand = nullptr;
  Ref<NewBreakoutRoleObject> _hero;
  Ref<BreakoutWaves> _waves;

  Phase _phase = Phase::kReady;
  int _hurts = 0;
  float _secondsLeft = 0, _attackBarredFor = 0, _bossHurtFor = 0, _firstGap = 1;
  bool _hasMissed = false, _hasWarned = false, _isPressWaiting = false;
};
