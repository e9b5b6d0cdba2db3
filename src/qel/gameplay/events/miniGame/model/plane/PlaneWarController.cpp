/*
 * Runs one game: it turns touches and collisions into movement, score and the end of the run.
 * `build` sets the parts in motion, `pause` and `resume` switch them off and on, and `remove` ends
 * them. Once `_isGameOver` is set, `build`, `resume` and drags do nothing. A hit goes to the
 * enemy's `hurt`, and comes back through a callback only if it destroyed the enemy.
 */
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarController.h"

#include <algorithm>
#include <utility>

#include "engine/stage/Stage.h"
#include "foundation/Clock.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/utils/qelAudio.h"

PlaneWarController::PlaneWarController(Node* parent, PlaneRunData data)
    : _data(std::move(data)),
      _pointData(make<MiniPlanePoint>(_data.pointId)),
      _enemyFactory(_mainNode.get(), _pointData->getWave(), _pointData->getFirstSleepTime(), *this),
      _playerFactory(_mainNode.get(), *this),
      _bgFactory(make<PlaneWarBgFactory>(_mainNode.get())) {
  parent->addChild(_mainNode);
  // The controller owns this node, so a strong reference here would form a circle that keeps both
  // alive.
  _mainNode->addStageHandler(Node::StageEvent::kExit, [weak = WeakRef<PlaneWarController>(this)] {
    if (!weak) return;
    weak->_isGameOver = true;
    weak->remove();
  });
  _mainNode->addChild(_textNode, -1);
  _mainNode->addChild(_bursts, 3);
  _mainNode->addChild(_sparks, 3);
  Stage::fillWindow(*_touchLayer);
  _touchLayer->addTouchEventListener(Node::TouchHandler::of(this, &PlaneWarController::onDrag));
  _touchLayer->setTouchEnabled(false);
  _mainNode->addChild(_touchLayer);
  _scheduler->start();
}

PlaneWarController::~PlaneWarController() { remove(); }

void PlaneWarController::build() {
  if (_isGameOver) return;
  _touchLayer->setTouchEnabled(true);
  _enemyFactory.build();
  _playerFactory.build(_pointData->getPlayerBulletAction());
  _bgFactory->build();
  _collision.beginCheck();
}

void PlaneWarController::schedule(Callback<void(double)> update) {
  _scheduler->schedule([update = std::move(update)](ScheduledTask*, double seconds) {
    // The step is capped, so that a long stall doesn't make the run leap ahead.
    update(std::min(seconds, Clock::kLongestPlayedSeconds));
  });
}

void PlaneWarController::pause() {
  if (_scheduler) _scheduler->pause();
  _playerFactory.pause();
  _enemyFactory.pause();
  _collision.pause();
  _bgFactory->pause();
  _touchLayer->setTouchEnabled(false);
}

void PlaneWarController::resume() {
  if (_isGameOver) return;
  if (_scheduler) _scheduler->resume();
  _playerFactory.resume();
  _enemyFactory.resume();
  _collision.resume();
  _bgFactory->resume();
  _touchLayer->setTouchEnabled(true);
}

void PlaneWarController::remove() {
  if (_scheduler) _scheduler->stop();
  _enemyFactory.remove();
  _playerFactory.remove();
  _collision.remove();
  _bgFactory->remove();
  // `pause` and later calls of `remove` test for null, so they still work after this.
  _scheduler = nullptr;
}

// The plane moves by the same distance as the finger, wherever the finger is.
void PlaneWarController::onDrag(Node* layer, TouchEventType type) {
  if (_isGameOver) return;
  if (type == TouchEventType::kBegan) _touchPosition = layer->getTouchBeganPosition();
  if (type == TouchEventType::kEnded) _touchPosition.reset();
  if (type != TouchEventType::kMoved || !_touchPosition) return;
  PlanePlayer* player = getPlayer();
  _isGameOver = !player;
  if (!player) return;
  const Vec2 position = layer->getTouchMovePosition();
  player->move(Vec2{player->getPositionX(), player->getPositionY()} + position - *_touchPosition);
  // Each move counts from the last one: a finger that goes from 100 to 110 and back to 105 moves
  // the plane by 10, then by -5.
  _touchPosition = position;
}

void PlaneWarController::playerHurt(PlaneEnemy& plane) {
  gameOver();
  // With 0 left, the next hit destroys the plane whatever health it had, and a boss can't take the
  // winning branch in `enemyOnceHurt`.
  plane.setHp(0);
  enemyOnceHurt(plane);
  getPlayer()->hurt();
  qelAudio::play("Se_Alert_Sorvelu_Die");
}

void PlaneWarController::enemyBulletHurt(PlaneBullet& bullet) {
  gameOver();
  getPlayer()->hurt();
  bullet.remove();
  qelAudio::play("Se_Alert_Sorvelu_Die");
}

void PlaneWarController::enemyOnceHurt(PlaneEnemy& enemy) {
  constexpr int kBossFallsAtHp = 2;
  // A boss with 20 points loses 18 to single hits. The next hit destroys all enemies and wins the
  // run.
  if (!enemy.isGameOverEnemy() || enemy.getHp() != kBossFallsAtHp) return enemyHurt(enemy, _data.addScore);
  pause();
  hurtAllEnemy();
}

void PlaneWarController::enemyHurt(PlaneEnemy& enemy, Callback<void()> onDestroyed, Callback<void()> onBurstEnd) {
  // The points are stored before `addScore` is called, so that it can already read the new score.
  const auto tally = [&](int64_t points) {
    _fightData.addScore(points);
    _fightData.addEnemy(enemy.getId());
    if (!_isGameOver && getPlayer()) getPlayer()->gainEnergy();
    _data.addScore();
    onDestroyed();
  };
  enemy.hurt(tally, std::move(onBurstEnd));
}

void PlaneWarController::hurtAllEnemy() {
  for (const Ref<PlaneEnemy>& enemy : std::vector(_enemyFactory.getEnemyList())) {
    enemy->setHp(1);
    enemyHurt(*enemy, _data.addScore);
    if (enemy->isGameOverEnemy()) winGame();
  }
  winGame();
}

void PlaneWarController::addItem(PlaneEnemy& pickUp) {
  // This calls `hurt` directly, so a pick-up brings no energy and isn't counted as a destroyed
  // enemy.
  pickUp.hurt([&](int64_t points) {
    _fightData.addScore(points);
    const std::string rewardId = pickUp.getBoomReward();
    if (const Value& reward = ConfigReader::getRecordById("Reward", rewardId))
      _fightData.addReward(rewardId, reward["Content"][0]);
    _data.addItem();
  });
}

void PlaneWarController::winGame() {
  _isGameOver = true;
  // The callback is taken out before it runs, so the second call that `hurtAllEnemy` makes after a
  // boss finds it empty.
  std::exchange(_data.win, {})();
}

void PlaneWarController::gameOver() {
  _isGameOver = true;
  pause();
  std::exchange(_data.gameOver, {})();
}
