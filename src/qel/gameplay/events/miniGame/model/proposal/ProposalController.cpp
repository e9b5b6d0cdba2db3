#include "qel/gameplay/events/miniGame/model/proposal/ProposalController.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/nodes/Actions.h"
#include "foundation/Clock.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalConfig.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"

ProposalController::ProposalController(Node* mainPanel, ProposalScreenData data)
    : _data(std::move(data)),
      _pointData(make<ProposalPoint>(_data.pointId)),
      _enemyFactory(mainPanel, _pointData->getWaveArray(), _pointData->getLoveArray(), *this) {
  Node* area = mainPanel->child(ProposalConfig::kSpawnArea);
  area->setVisible(true);
  area->setTouchEnabled(true);
  area->setSwallowTouches(false);
  area->addTouchEventListener(Node::TouchHandler::of(this, &ProposalController::onTouchArea));
}

void ProposalController::startGame() {
  createCountdownScheduler();
  _enemyFactory.startGame();
}

void ProposalController::pause() {
  _enemyFactory.pause();
  _isPausing = true;
}

void ProposalController::resume() {
  _enemyFactory.resume();
  _isPausing = false;
}

void ProposalController::resetGame() {
  _proposalData.resetData();
  _seconds = _loveSeconds = 0;
  _isPausing = false;
}

void ProposalController::endGame() {
  closeAllScheduler();
  _data.gameEnd();
}

void ProposalController::quit() {
  closeAllScheduler();
  _enemyFactory.endGame();
}

// ---- taps

void ProposalController::onTouchArea(Node* area, TouchEventType type) {
  if (type != TouchEventType::kEnded || _isPausing || !_countdown) return;
  const Vec2 place = area->convertToNodeSpace(area->getTouchEndPosition());
  const float radius = _proposalData.getTouchRadius();
  showRing(area, place);
  for (const Ref<ProposalEnemy>& bubble : std::vector(_enemyFactory.getEnemyList()))
    if (std::hypot(bubble->pos.x - place.x, bubble->pos.y - place.y) < radius) _enemyFactory.onClickedEnemy(*bubble);
}

void ProposalController::showRing(Node* area, Vec2 place) const {
  const char* ring = _proposalData.isFullLoving() ? "asset/ui/proposal/ring_large.svg" : "asset/ui/proposal/ring.svg";
  GameEffects::addPicture(area, ring, place)->runAction(act::sequence({act::delay(0.15f), act::removeSelf()}));
}

void ProposalController::addPoint(const ProposalEnemy& bubble) {
  if (bubble.getRewardType() == ProposalRewardType::time)
    addTime(bubble.getRewardValue());
  else
    addCharm(bubble.getRewardValue());
  _proposalData.addClickedItem(bubble.getId());
}

void ProposalController::addCharm(int64_t charm) {
  _proposalData.addCharm(charm);
  if (_proposalData.getCharm() >= _pointData->getLoveWaveInterval() * _proposalData.getFullLoveTimes()) {
    _proposalData.addFullLoveTimes();
    startFullLove();
  }
  _data.addCharm();
}

// ---- the clocks

// Called in each frame. Time beyond a whole second is dropped when the second is counted.
void ProposalController::countDown(double seconds) {
  if (_isPausing) return;
  seconds = std::min(seconds, Clock::kLongestPlayedSeconds);
  _enemyFactory.update(seconds);
  if ((_seconds += seconds) >= 1) {
    _seconds = 0;
    addTime(-1);
  }
  if (_proposalData.isFullLoving() && (_loveSeconds += seconds) >= 1) {
    _loveSeconds = 0;
    addLoveTime(-1);
  }
}

void ProposalController::addTime(int64_t seconds) {
  _proposalData.addTime(seconds);
  if (_proposalData.getTimeLeft() <= 0) {
    _enemyFactory.endGame();
    endGame();
  }
  _data.addTime();
}

void ProposalController::addLoveTime(int64_t seconds) {
  _proposalData.addFullLoveTime(seconds);
  if (_proposalData.getFullLoveTimeLeft() < 1) endFullLove();
  _data.addLoveTime();
}

void ProposalController::startFullLove() {
  _proposalData.setFullLoving(true);
  _enemyFactory.startFullLove();
  _data.startFullLove();
}

void ProposalController::endFullLove() {
  _proposalData.setFullLoving(false);
  _proposalData.resetFullLoveTimeLeft();
  _enemyFactory.endFullLove();
  _data.endFullLove();
}

void ProposalController::createCountdownScheduler() {
  closeCountdownScheduler();
  _countdown = LuaScheduler::getInstance()->schedule([this](ScheduledTask*, double seconds) { countDown(seconds); });
}

void ProposalController::closeCountdownScheduler() {
  if (_countdown) std::exchange(_countdown, nullptr)->stop();
}

void ProposalController::createTipScheduler(Callback<void()> showTip) {
  closeTipScheduler();
  _tips = LuaScheduler::getInstance()->schedule([showTip](ScheduledTask*, double) { showTip(); },
                                                _pointData->getTipRefreshInterval());
}

void ProposalController::closeTipScheduler() {
  if (_tips) std::exchange(_tips, nullptr)->stop();
}

void ProposalController::closeAllScheduler() {
  closeCountdownScheduler();
  closeTipScheduler();
}
