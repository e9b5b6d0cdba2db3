#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "engine/stage/Scheduler.h"
#include "foundation/Ref.h"
#include "qel/gameplay/events/miniGame/model/gamePoint/ProposalPoint.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalData.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalEnemy.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalEnemyFactory.h"

// The level of a run of the bubble game, and the functions that the run calls.
struct ProposalScreenData {
  std::string pointId;
  Callback<void()> gameEnd, addCharm, addTime, addLoveTime, startFullLove, endFullLove;
};

// One run of the bubble game: taps, charm, and the clock that ends it. Enough charm starts a full love: a few seconds
// in which taps reach further and more bubbles come.
class ProposalController : public Object {
 public:
  ProposalController(Node* mainPanel, ProposalScreenData data);
  ~ProposalController() override { closeAllScheduler(); }

  const ProposalPoint& getPointData() const { return *_pointData; }
  const ProposalData& getProposalData() const { return _proposalData; }
  const ProposalEnemyFactory& getEnemyFactory() const { return _enemyFactory; }

  void build() { _enemyFactory.build(); }
  void startGame();
  void pause();
  void resume();
  void resetGame();
  void endGame();
  // Ends the run without calling `gameEnd`.
  void quit();

  void addPoint(const ProposalEnemy& bubble);
  void addCharm(int64_t charm);
  void addTime(int64_t seconds);
  void addLoveTime(int64_t seconds);
  void startFullLove();
  void endFullLove();

  // Calls `showTip` again and again, at the level's interval.
  void createTipScheduler(Callback<void()> showTip);
  void closeTipScheduler();
  void closeAllScheduler();

 private:
  void createCountdownScheduler();
  void closeCountdownScheduler();
  void countDown(double seconds);
  void onTouchArea(Node* area, TouchEventType type);
  void showRing(Node* area, Vec2 place) const;

  ProposalScreenData _data;
  Ref<ProposalPoint> _pointData;
  ProposalData _proposalData;
  ProposalEnemyFactory _enemyFactory;
  double _seconds = 0, _loveSeconds = 0;
  bool _isPausing = false;
  Ref<ScheduledTask> _countdown, _tips;
};
