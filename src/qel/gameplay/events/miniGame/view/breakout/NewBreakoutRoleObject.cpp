/*
 * Moves and animates the hero by chains of callbacks and waits. A hurt is the longest:
 * doHurtAction() plays the fall, knockBack() pushes the hero out to the left, and a wait in
 * update() calls returnFromHurt(), after which onReturned() starts the time of immunity.
 * `_roleState` tells the mediator what is allowed meanwhile, and `_initMoveStep` keeps the usual
 * pace that a hurt interrupts.
 */
#include "qel/gameplay/events/miniGame/view/breakout/NewBreakoutRoleObject.h"

#include <algorithm>
#include <cmath>

#include "engine/nodes/Actions.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/roles/RoleFactory.h"

namespace {

constexpr float kHeroHomeX = 200, kHeroBaseY = 400, kKnockBackStep = 50;
// Indexed by the lane's number less one, the highest lane first. With kHeroBaseY, the lanes lie at
// 395, 330 and 260.
constexpr float kRoadPosY[] = {-5, -70, -140};

// Lets time pass for a wait. Returns true if the wait ends now.
bool countDown(std::optional<float>& waitMs, float seconds) {
  // A wait of 1000 with frames of 0.4 s goes to 600, 200, -200 and ends at the third. It is
  // cleared before the caller acts, so it fires once and may be set anew.
  if (!waitMs || (*waitMs -= seconds * 1000) > 0) return false;
  waitMs.reset();
  return true;
}

}  // namespace

NewBreakoutRoleObject::NewBreakoutRoleObject(Node* mainNode, const std::string& modelId, const Value& data)
    : BreakoutActor(mainNode, modelId, kBreakoutRoad::kCenter, data["maxHp"].asInt()),
      _data(data),
      _bubble(Layouts::load("asset/ui/breakout/bubble")) {
  const float scale = static_cast<float>(_model["Zoom"].asNumber(1)) * kRoleScale;
  _modelSize = {std::abs(static_cast<float>(_model["Width"].asNumber() - 140) * scale),
                static_cast<float>(_model["Height"].asNumber()) * scale};
  const float width = _modelSize.width;
  showFigure(RoleFactory::createSkeleton(modelId), scale, width / 2);
  _node->setContentSize({width, 140});
  _node->setPosition(kHeroHomeX, 0);
  changeRoad(kBreakoutRoad::kCenter);
  _hpBar->setPosition(width / 2, 126);
  _attackArea->setContentSize({200, 300});
  _attackArea->setPosition(width - 30, -width / 2);
  _node->addChild(_attackArea, 1);
  _bubble->setVisible(false);
  _node->addChild(_bubble);
  switchState("stand", kForever);
}

void NewBreakoutRoleObject::update(float seconds) {
  BreakoutActor::update(seconds);
  // The bubble stays readable if the hero was knocked off the screen, or runs on the lane below the top bar.
  constexpr float kHighest = 560;
  // At x = -100 the bubble goes to 130, which is 30 on the lanes. On the highest lane it sits at
  // 560 - 395 = 165 instead of 220.
  _bubble->setPosition(std::max(50.f, 30 - getX()), std::min(220.f, kHighest - _node->getPosition().y));
  // Set by downSpeed() after the final blow: the waits stop, but the base class has already had
  // its update.
  if (_isPaused) return;
  if (countDown(_hurtWait, seconds)) returnFromHurt();
  if (countDown(_immunity, seconds)) endImmunity();
  if (!countDown(_stepWait, seconds)) return;
  ++_speedIndex;
  applySpeedStep();
  _delegate.showRoleBubble(BreakBubbleType::kRoleSpeedUp);
}

void NewBreakoutRoleObject::start(float speed, float bossSpeed) {
  _bossSpeed = bossSpeed;
  switchState("run", kForever);
  setMoveSpeed(speed, bossSpeed);
  _initMoveStep = _moveStep;
}

void NewBreakoutRoleObject::changeSpeed(const Value& speedConfig) {
  _speedConfig = speedConfig;
  _speedIndex = 0;
  applySpeedStep();
}

void NewBreakoutRoleObject::applySpeedStep() {
  const Value& step = _speedConfig[_speedIndex];
  changeInitSpeed(static_cast<float>(step["speed"].asNumber()), _bossSpeed);
  _stepWait.reset();
  // The last step gets no wait, so its speed lasts and its `time` isn't read.
  if (_speedIndex + 1 < _speedConfig.size()) _stepWait = static_cast<float>(step["time"].asNumber());
}

void NewBreakoutRoleObject::changeInitSpeed(float speed, float bgSpeed) {
  _initMoveStep = getStep(speed) - getStep(bgSpeed);
  // During a hurt the usual step is only noted; onReturned() puts it to use.
  if (_roleState != kRoleStatus::kHurt) _moveStep = _initMoveStep;
}

void NewBreakoutRoleObject::changeRoad(kBreakoutRoad road) {
  _road = road;
  _node->setPosition(getX(), kHeroBaseY + kRoadPosY[static_cast<int>(road) - 1]);
  _node->setZOrder(static_cast<int>(road) * 3);
}

void NewBreakoutRoleObject::playFaster(std::string_view state, float timeScale,
                                       void (NewBreakoutRoleObject::*onEnd)()) {
  _heroModel->setSpeed(timeScale);
  switchState(
      state, {},
      [this, onEnd] {
        // Reset before `onEnd`, or the next animation would run at this speed too.
        _heroModel->setSpeed(1);
        (this->*onEnd)();
      },
      true);
}

void NewBreakoutRoleObject::onAnimationEnd() {
  if (_hasWon)
    switchState("win", kForever);
  else if (_roleState != kRoleStatus::kHurt)
    switchState("run", kForever);
}

// ---- a hurt

void NewBreakoutRoleObject::doHurtAction(int64_t damage) {
  setBusyState(false);
  stopMoving();
  _isInImmortalTime = true;
  // Immunity holds from the blow on, but its time only starts to count in onReturned().
  _immunity.reset();
  _roleState = kRoleStatus::kHurt;
  _lastDamage = damage;
  loseHp(damage, 3);
  playFaster("down", 2, &NewBreakoutRoleObject::knockBack);
}

void NewBreakoutRoleObject::knockBack() {
  _hurtX = getX();
  _heroModel->pauseAnimation();
  addHpLabel(_lastDamage);
  // Without hp the hero stays down: no move, so no wait and no return.
  if (getHp() == 0) return;
  headFor(-kKnockBackStep, -100);
  moveWithDuration();
}

void NewBreakoutRoleObject::onLeftArrival() { _hurtWait = 1000; }

void NewBreakoutRoleObject::returnFromHurt() {
  // Hurt at 600 with a `distance` of 150, the hero resumes at 450; hurt at 300, at 200, the least
  // allowed.
  headFor(kKnockBackStep, std::max(_hurtX - static_cast<float>(_data["distance"].asNumber()), kHeroHomeX));
  moveWithDuration([this] { onReturned(); });
  switchState("run", kForever);
  _heroModel->runAction(act::repeat(act::sequence({act::fadeOut(0.1f), act::fadeIn(0.1f)}), 1000));
}

void NewBreakoutRoleObject::onReturned() {
  headFor(kKnockBackStep, Stage::getWindowSize().width - 50);
  // Has to follow headFor(), so that the usual step replaces the fast one of the return.
  _moveStep = _initMoveStep;
  _roleState = kRoleStatus::kNormal;
  _immunity = static_cast<float>(_data["immortalTime"].asNumber());
}

void NewBreakoutRoleObject::endImmunity() {
  _isInImmortalTime = false;
  // The blinking is set for 200 s and ends here. It may stop halfway through a fade, hence the
  // opacity.
  _heroModel->stopAllActions();
  _heroModel->setOpacity(255);
}

// ---- attacks

void NewBreakoutRoleObject::doAttackAction() {
  _roleState = kRoleStatus::kAttack;
  playFaster("uniqueskill2", 1.5f, &NewBreakoutRoleObject::onAttackEnd);
}

void NewBreakoutRoleObject::onAttackEnd() {
  _roleState = kRoleStatus::kNormal;
  _delegate.attackEndCallBack();
}

void NewBreakoutRoleObject::moveToBoss(float targetX, float step, Callback<void()> callback) {
  const float place = targetX - 150;
  stopMoving();
  changeRoad(kBreakoutRoad::kCenter);
  // A speed step that came due on the way would change the pace of this move.
  _stepWait.reset();
  // A hero who has run past the place falls back to it, as the boss does.
  if (getX() > place) {
    constexpr float kStepsPerSecond = 30;
    // From 750 to 450 with a step of 15: 300 / 15 / 30 = 0.67 s.
    const Ref<Action> fallBack =
        act::moveTo((getX() - place) / step / kStepsPerSecond, {place, _node->getPosition().y});
    return void(_node->runAction(act::sequence({fallBack, act::call(std::move(callback))})));
  }
  headFor(step, place);
  moveWithDuration(std::move(callback));
}

void NewBreakoutRoleObject::doAttackBossAction() {
  stopMoving();
  setBusyState(false);
  _roleState = kRoleStatus::kAttack;
  RoleFactory::bindSkillTimeline("skill2", _model, _heroModel.get());
  playFaster("skill2", 1.5f, &NewBreakoutRoleObject::downSpeed);
}

void NewBreakoutRoleObject::downSpeed() {
  _isPaused = _hasWon = true;
  headFor(-12, getX() - 350);
  moveWithDuration();
  switchState("win", kForever);
}

void NewBreakoutRoleObject::doWin() {
  // An animation begun by playFaster() may still be running at its higher speed.
  _heroModel->setSpeed(1);
  stopMoving();
  switchState("win", kForever);
}

void NewBreakoutRoleObject::showBubble(std::string_view text) {
  if (_bubble->isVisible()) return;
  _bubble->setText("text", text);
  _bubble->setVisible(true);
  _bubble->setOpacity(0);
  _bubble->runAction(act::sequence({act::fadeIn(0.2f), act::delay(2), act::hide()}));
}
