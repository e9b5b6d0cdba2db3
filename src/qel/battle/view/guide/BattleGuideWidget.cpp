#include "qel/battle/view/guide/BattleGuideWidget.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "qel/assets/widgets/GuideHand.h"

namespace {

constexpr float kDarkness = 140, kHoleMargin = 1.45f, kSmallestHole = 130, kTouchMargin = 14, kSwipe = 10;

}  // namespace

BattleGuideWidget::BattleGuideWidget(Options options)
    : GuideOverlay(kDarkness), _options(std::move(options)), _left(_options.duration) {
  began = [this](Vec2 point) {
    _isPressed = isHit(point);
    if (!_isPressed) flare();
    if (_isPressed && _options.swipe) _options.swipe->pressedAt = point.y;
    return true;
  };
  ended = [this](Vec2 point) {
    if (isCompletedAt(point)) end(true);
  };
  if (_options.swipe) cancelled = ended;
  _hand = make<Node>();
  if (_options.swipe) {
    Ref<Clip> hand = Clip::create(GuideHand::kClip);
    hand->stopAt(12);
    _hand->addChild(hand);
    hand->runAction(act::repeatForever(
        act::sequence({act::moveTo(0, {0, 0}), act::fadeIn(0.1f), act::easeOut(act::moveBy(0.7f, {0, 130}), 2),
                       act::fadeOut(0.2f), act::delay(0.3f)})));
  } else {
    _hand->addChild(Clip::create(GuideHand::kClip));
  }
  addChild(_hand, 3);
  speak(_options.speech);
  follow(_options.target());
  setUpdating(true);
}

bool BattleGuideWidget::isHit(Vec2 point) const {
  return point.x > _target.x - kTouchMargin && point.x < _target.x + _target.width + kTouchMargin &&
         point.y > _target.y - kTouchMargin && point.y < _target.y + _target.height + kTouchMargin;
}

bool BattleGuideWidget::isCompletedAt(Vec2 release) const {
  if (!_options.swipe) return _isPressed && isHit(release);
  const std::optional<float> press = _options.swipe->pressedAt;
  return (_isPressed || isHit(release)) && (!press || release.y - *press > kSwipe);
}

void BattleGuideWidget::follow(const Rect& target) {
  if (target == _target) return;
  _target = target;
  const Vec2 center = target.middle();
  const float scale = kHoleMargin * static_cast<float>(_options.holeScale);
  setHole(center, {std::max(kSmallestHole, target.width * scale), std::max(kSmallestHole, target.height * scale)});
  if (_options.swipe)
    _hand->setPosition(center - GuideHand::kFingertip);
  else
    GuideHand::pointAt(*_hand, center);
}

void BattleGuideWidget::update(float seconds) {
  const Rect target = _options.target();
  if (target.width <= 0) return end(false);
  follow(target);
  if (_options.duration > 0 && (_left -= seconds) <= 0) end(false);
}

void BattleGuideWidget::end(bool isDone) {
  setUpdating(false);
  std::exchange(onEnd, {})(isDone);
}
