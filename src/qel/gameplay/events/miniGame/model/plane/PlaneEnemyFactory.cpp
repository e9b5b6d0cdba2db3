/*
 * Turns the planned arrivals into enemies as time passes, and keeps the enemies and their bullets.
 * `build` hooks `update` to the run's scheduler, so no time passes here during a pause. Whatever
 * ends an enemy, it takes itself off the list through `dropEnemy`, so a loop in which enemies may
 * fall can't run over the list itself.
 */
#include "qel/gameplay/events/miniGame/model/plane/PlaneEnemyFactory.h"

#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarConfig.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarController.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"
#include "qel/utils/qelAudio.h"

PlaneEnemyFactory::PlaneEnemyFactory(Node* mainNode, const Value& waves, int64_t firstTimeMs,
                                     PlaneWarController& controller)
    : _controller(controller), _arrivals(PlaneWaves::plan(waves, firstTimeMs)) {
  mainNode->addChild(_layer, 1);
}

void PlaneEnemyFactory::build() {
  _controller.schedule([this](double seconds) { update(seconds); });
}

// Each enemy leaves the list in its own `remove`, which ends the loop. The temporary reference
// keeps it alive until that call returns.
void PlaneEnemyFactory::remove() {
  _bullets.removeAll();
  while (!_enemies.empty()) Ref<PlaneEnemy>(_enemies.back())->remove();
}

void PlaneEnemyFactory::update(double seconds) {
  _elapsedMs += seconds * 1000;
  const Size window = Stage::getWindowSize();
  // The arrivals must be in order of time, as the loop stops at the first that isn't due. After a
  // long frame it sends several at once.
  for (; _nextArrival < _arrivals.size() && static_cast<double>(_arrivals[_nextArrival].atMs) <= _elapsedMs;
       ++_nextArrival) {
    const PlaneWaves::Arrival& arrival = _arrivals[_nextArrival];
    createEnemy(arrival.enemyId, {window.width, window.height * arrival.y},
                ConfigReader::requireDataByNameIdAndKey("MiniPlanePath", arrival.pathId, "Path"));
  }
  for (const Ref<PlaneEnemy>& enemy : _enemies) enemy->update(seconds);
  _bullets.removeStrays();
}

PlaneEnemy* PlaneEnemyFactory::createEnemy(const std::string& id, Vec2 from, const Value& path) {
  const auto enemy = make<PlaneEnemy>(*this, ConfigReader::requireRecordById("MiniPlaneEnemy", id));
  // The enemy must be listed before it flies. A path without an action removes it at once, and if
  // it were listed after that, the loop in `remove` would never end.
  _enemies.push_back(enemy);
  _layer->addChild(Ref<Node>(enemy->getNode()));
  enemy->fly(from, path);
  return enemy.get();
}

void PlaneEnemyFactory::dropEnemy(PlaneEnemy* enemy) {
  std::erase_if(_enemies, [enemy](const Ref<PlaneEnemy>& listed) { return listed.get() == enemy; });
}

void PlaneEnemyFactory::useBomb(PlaneEnemy& bomb) {
  qelAudio::play("Se_Arcade_Bomb");
  _controller.getBursts().show(bomb.getMiddle());
  bomb.remove();
  for (const Ref<PlaneBullet>& bullet : _bullets.getBulletList()) showSpark(bullet->getMiddle());
  _bullets.removeAll();
  // Each destroyed plane leaves `_enemies` during the loop, so this goes over a copy.
  for (const Ref<PlaneEnemy>& enemy : std::vector(_enemies)) {
    if (!PlaneWarConfig::isPlaneEnemy(enemy->getEnemyType()) || enemy->isGameOverEnemy() || !enemy->isInSight())
      continue;
    // With one point left, a single hit destroys even an armoured plane, and it still brings score
    // and energy.
    enemy->setHp(1);
    _controller.enemyHurt(*enemy);
  }
}

void PlaneEnemyFactory::showSpark(Vec2 position) { _controller.getSparks().show(position); }

void PlaneEnemyFactory::showEnd(const PlaneEnemy& enemy, int64_t points, Callback<void()> onEnd) {
  const bool isPlane = PlaneWarConfig::isPlaneEnemy(enemy.getEnemyType());
  qelAudio::play(isPlane ? "Se_Arcade_Blast" : "Se_Arcade_Point");
  (isPlane ? _controller.getBursts() : _controller.getSparks()).show(enemy.getMiddle(), std::move(onEnd));
  if (enemy.isGameOverEnemy())
    for (const Vec2 offset : {Vec2{-80, 30}, Vec2{70, 40}, Vec2{-30, -50}, Vec2{90, -40}})
      _controller.getBursts().show(enemy.getMiddle() + offset);
  if (points > 0) GameEffects::floatText(_controller.getTextNode(), enemy.getMiddle(), StringFormat("+{}", points));
}
