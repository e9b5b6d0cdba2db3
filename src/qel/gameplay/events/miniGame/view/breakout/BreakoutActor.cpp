#include "qel/gameplay/events/miniGame/view/breakout/BreakoutActor.h"

#include <algorithm>
#include <utility>

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "engine/sound/Sound.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "foundation/Random.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"

BreakoutActor::BreakoutActor(Node* mainNode, const std::string& modelId, kBreakoutRoad road, int64_t maxHp)
    : _model(ConfigReader::requireRecordById("BattleModel", modelId)),
      _hpBar(make<BreakoutHpBar>(maxHp)),
      _road(road),
      _hp(maxHp),
      _maxHp(maxHp) {
  _node->setAnchorPoint({0.5f, 0.5f});
  _node->addChild(_modelNode);
  _node->addChild(_hpBar, 100);
  mainNode->addChild(_node, static_cast<int>(road) * 3);
  _node->schedule(Callback<void(float)>::of(this, &BreakoutActor::update));
}

void BreakoutActor::showFigure(const Ref<Skeleton>& figure, float scale, float x) {
  _node->setContentSize(_modelSize);
  _heroModel = figure;
  figure->setTag(kRoleAnimTag);
  figure->setScale(scale);
  figure->setPosition(x, 0);
  figure->addCompleteHandler([weak = WeakRef<BreakoutActor>(this)](const std::string&) {
    if (const Ref<BreakoutActor> self = weak.lock()) self->onPlayCompleted();
  });
  GameEffects::addPicture(_modelNode.get(), "asset/ui/breakout/shadow.svg", {x, 0});
  _modelNode->addChild(figure);
}

void BreakoutActor::onDispose() {
  stopMoving();
  // A node that is leaving the stage is removed together with its parent.
  if (_node->isRunning()) _node->removeFromParent();
  DisposableObject::onDispose();
}

void BreakoutActor::switchState(std::string_view state, Playing playing, Callback<void()> callback, bool isBusy) {
  if (_isBusy) return;
  _isBusy = isBusy;
  _onPlayed = std::move(callback);
  _playsLeft = playing.loop;
  _state = state;
  _heroModel->play(state, playing.loop != 1, playing.start);
  if (playing.loop == 0) _heroModel->pauseAnimation();
}

void BreakoutActor::onPlayCompleted() {
  if (_playsLeft <= 0 || --_playsLeft > 0) return;
  _isBusy = false;
  std::exchange(_onPlayed, {})();
  if (!isDisposed()) onAnimationEnd();
}

float BreakoutActor::getStep(float speed) { return Stage::getWindowSize().width / (speed * 24 / 1000); }

void BreakoutActor::headFor(float step, float targetX) {
  _moveStep = step;
  _isMoveToLeft = step <= 0;
  _targetX = targetX;
}

void BreakoutActor::updateSpeed(float speed, float bgSpeed) {
  const float step = getStep(speed) - getStep(bgSpeed);
  headFor(step, step > 0 ? Stage::getWindowSize().width - 50 : -getModelWidth());
}

void BreakoutActor::setMoveSpeed(float speed, float bgSpeed) {
  updateSpeed(speed, bgSpeed);
  moveWithDuration();
}

void BreakoutActor::moveWithDuration(Callback<void()> callback) {
  if (std::exchange(_isMoving, true)) return;
  _runningX = getX();
  _onArrived = std::move(callback);
}

void BreakoutActor::update(float) {
  if (_isMoving) move();
}

void BreakoutActor::move() {
  _runningX += _moveStep;
  _node->setPosition(_runningX, _node->getPosition().y);
  if (_isMoveToLeft && _runningX <= _targetX) {
    stopMoving();
    onLeftArrival();
  } else if (!_isMoveToLeft && _runningX >= _targetX) {
    _runningX = _targetX;
    std::exchange(_onArrived, {})();
  }
}

int64_t BreakoutActor::loseHp(int64_t damage, float barSeconds) {
  _hp = std::max<int64_t>(0, _hp - damage);
  _hpBar->setHp(_hp);
  _hpBar->show(barSeconds);
  return _hp;
}

void BreakoutActor::addHpLabel(int64_t damage) {
  const Ref<Clip> rise = Clip::create("damagebb_diaoxue");
  rise->putInSlot("text", make<NumberText>(StringFormat("-{}", damage), "asset/font/zd_diaoxue.fnt"));
  rise->setPosition(20, 200);
  rise->removeAtEnd();
  _node->addChild(rise, 10);
}

void BreakoutActor::playSound(std::string_view file, double chance) {
  if (chance >= Random::shared().random()) Sound::play(StringFormat("sound/{}.mp3", file));
}
