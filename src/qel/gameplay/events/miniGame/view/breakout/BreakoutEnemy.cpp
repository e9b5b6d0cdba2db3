#include "qel/gameplay/events/miniGame/view/breakout/BreakoutEnemy.h"

#include <algorithm>
#include <utility>

#include "engine/nodes/Actions.h"
#include "engine/stage/Stage.h"
#include "foundation/Random.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutWaves.h"

namespace {

constexpr float kEnemyBaseY = 320;
constexpr float DirectionPosY[] = {-10, -70, -130};
constexpr int kRepelTag = 1;

const Value& readBreakEnemy(const std::string& id) { return ConfigReader::requireRecordById("MiniBreakEnemy", id); }

}  // namespace

BreakoutEnemy::BreakoutEnemy(Node* mainNode, const std::string& enemyId, kBreakoutRoad road,
                             std::string_view skelAnimGroup)
    : BreakoutActor(mainNode, readBreakEnemy(enemyId)["ModelId"].asText(), road,
                    readBreakEnemy(enemyId)["Health"].asInt()),
      _config(readBreakEnemy(enemyId)) {
  const float scale = static_cast<float>(_model["Zoom"].asNumber(1)) * kRoleScale;
  _modelSize = {static_cast<float>(_model["Width"].asNumber()) * scale,
                static_cast<float>(_model["Height"].asNumber()) * scale};
  const auto [width, height] = _modelSize;
  showFigure(RoleFactory::createSkeleton(_config["ModelId"].text(), skelAnimGroup), scale,
             isBoss() ? width / 2 : -width);
  const float edge = Stage::getWindowSize().width;
  _node->setPosition(isBoss() ? edge - 200 : edge,
                     kEnemyBaseY + height / 2 + DirectionPosY[static_cast<int>(road) - 1]);
  _hpBar->setPosition(isBoss() ? width / 2 : width, 280 * kRoleScale);
  switchState("run", kForever);
  if (isBoss()) return;
  setForward(-1);
  headFor(-getStep(static_cast<float>(_config["Speed"].asNumber())), -width);
  moveWithDuration();
}

void BreakoutEnemy::onDispose() {
  BreakoutActor::onDispose();
  BreakoutWaves* factory = std::exchange(_factory, nullptr);
  if (!factory) return;
  if (isBoss())
    factory->removeBoss();
  else
    factory->removeEnemy(this);
}

void NewBreakoutEnemy::leave() { std::exchange(_factory, nullptr)->removeEnemy(this); }

float BreakoutEnemy::getAnimTime(std::string_view animation) const {
  return static_cast<float>(_heroModel->getFrameCount(animation)) / 30;
}

bool BreakoutEnemy::canChangeState(std::string_view state) const {
  constexpr std::string_view kEveryday[] = {"down", "getup", "run", "stand", "win", "hurt1", "hurt2"};
  return !isBusyState() || std::ranges::count(kEveryday, state) == 0;
}

void BreakoutEnemy::onLeftArrival() {
  if (!isBoss()) leave();
}

void BreakoutEnemy::onAnimationEnd() {
  if (getState() != "hurt1" && isLive()) switchState("run", kForever);
}

void BreakoutEnemy::doAttackAction() {
  _isAttacked = true;
  stopMoving();
  switchState(
      "skill1", {}, [this] { moveWithDuration(); }, true);
}

void BreakoutEnemy::doHurtAction(int64_t damage) {
  setBusyState(false);
  _isAttacked = false;
  _isHurt = true;
  stopMoving();
  const auto barSeconds =
      static_cast<float>(ConfigReader::getConfigValue("Fight_HpBarStatus_HpChange").asNumber() / 1000);
  const bool isBeaten = loseHp(damage, barSeconds) == 0;
  if (isBoss()) {
    addHpLabel(damage);
    switchState("hurt1", kForever, {}, true);
  } else if (!isBeaten) {
    addHpLabel(damage);
    switchState("hurt1", {}, {}, true);
    repel();
  } else {
    die();
    thrown();
  }
  if (!isBeaten) return;
  _factory->getDelegate().dieCallback(isBoss(), _config["Id"].asText());
  if (isBoss()) _factory->getDelegate().doFinalEffect();
}

void BreakoutEnemy::runOn() {
  _isHurt = false;
  setBusyState(false);
  switchState("run", kForever);
  if (!_isShowTime) moveWithDuration();
}

void BreakoutEnemy::repel() {
  _node->stopActionByTag(kRepelTag);
  _node->runAction(
      act::sequence({act::moveBy(0.5f, {200, 0}), act::call(Callback<void()>::of(this, &BreakoutEnemy::runOn))})
          ->tagWith(kRepelTag));
}

void BreakoutEnemy::finishHurtAct() {
  if (getHp() > 0) return runOn();
  _isHurt = false;
  die();
  bossThrown();
}

void BreakoutEnemy::doDieAction() {
  stopMoving();
  loseHp(getHp(), 0);
  die();
  thrown();
  _factory->getDelegate().dieCallback(false, _config["Id"].asText());
}

void BreakoutEnemy::die() {
  _liveState = LiveState::Dead;
  _node->stopActionByTag(kRepelTag);
  _hpBar->setVisible(false);
  _heroModel->pauseAnimation();
}

void BreakoutEnemy::thrown() {
  Random& random = Random::shared();
  const Size window = Stage::getWindowSize();
  const Vec2 start = _node->getPosition();
  const float side = random.random(2) == 1 ? -1 : 1;
  const int64_t tens = side < 0                     ? random.random(5, 20)
                       : start.x < window.width / 2 ? random.random(20, 40)
                                                    : random.random(10, 30);
  const Vec2 middle{start.x + side * 10 * static_cast<float>(tens), window.height};
  const Ref<Action> flight = act::spawn({act::bezierTo(0.8f, start, middle, middle + Vec2{side * 100, 200}),
                                         act::rotateBy(0.8f, 1080), act::scaleTo(0.8f, 0.8f)});
  _node->runAction(act::sequence({flight, act::call(Callback<void()>::of(this, &BreakoutEnemy::leave))}));
}

void BreakoutEnemy::bossThrown() {
  const Vec2 start = _node->getPosition();
  setBusyState(false);
  switchState("hurt1", {});
  const Ref<Action> flight =
      act::spawn({act::bezierTo(2, start, start + Vec2{150, 600}, start + Vec2{200, 0}), act::rotateBy(2, 1080)});
  _node->runAction(act::sequence({flight, act::call(Callback<void()>::of(this, &BreakoutEnemy::land))}));
}

void BreakoutEnemy::land() {
  switchState("down", {}, [this] { _factory->getDelegate().showLetter(); });
}

void BreakoutEnemy::moveToCenter() {
  stopMoving();
  _node->runAction(act::moveTo(0.5f, {Stage::getWindowSize().width / 2 + 100, _node->getPosition().y}));
}
