/*
 * Queues texts and lets a timer on the parent node turn them into labels, one per tick. Calling
 * start again drops the old timer first; queued tips are kept.
 */
#include "qel/gameplay/heroes/hero/view/widgets/AttributeTipFly.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"

namespace {

constexpr float kTipCycleSeconds = 1;

}  // namespace

void AttributeTipFly::start(Node* parent, Vec2 position) {
  stop();
  _parent = WeakRef<Node>(parent);
  _position = position;
  _timer = parent->schedule([this](float) { update(); }, kTipCycleSeconds / 2);
}

void AttributeTipFly::update() {
  // Tips added before start simply wait in the queue.
  if (_tips.empty() || !_parent) return;
  auto label = make<Text>(_tips.front(), 21);
  _tips.pop_front();
  label->setLook({.color = {24, 255, 0}, .outline = TextLook::Outline{{0, 0, 0}, 1}});
  label->setAnchorPoint({0, 0.5f});
  label->setPosition(_position);
  label->setOpacity(0);
  // Both sequences run side by side for one second: 0.25 + 0.5 + 0.25 of fading match the rise,
  // after which the label removes itself.
  label->runAction(act::sequence({act::moveBy(kTipCycleSeconds, {0, 40}), act::removeSelf()}));
  label->runAction(act::sequence(
      {act::fadeIn(kTipCycleSeconds / 4), act::delay(kTipCycleSeconds / 2), act::fadeOut(kTipCycleSeconds / 4)}));
  _parent->addChild(label);
}

void AttributeTipFly::stop() {
  if (_parent) _parent->unschedule(_timer);
}

void AttributeTipFly::onDispose() {
  stop();
  DisposableObject::onDispose();
}
