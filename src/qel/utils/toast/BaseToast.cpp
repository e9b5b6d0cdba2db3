/*
 * Places toasts in a layer, animates them and reports their end. `setup` adds the hidden view, and
 * `startAnimation` later shows it and runs the motion that the subclass creates. The end is
 * recognised by the view leaving the stage, whether its motion removed it, `removeView` did or the
 * layer went away. A motion without `removeSelf` therefore stays until something else removes the
 * view.
 */
#include "qel/utils/toast/BaseToast.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/RichText.h"
#include "engine/stage/Stage.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/base/text/ReadingTime.h"

namespace {

// Looks only at direct children that are `RichText`; other text doesn't count towards the reading
// time.
std::string getWords(const Node& tip) {
  std::string words;
  for (const Ref<Node>& child : tip.getChildren())
    if (auto* label = dynamic_cast<const RichText*>(child.get())) words += label->getPlainText();
  return words;
}

}  // namespace

bool BaseToast::setup(Node*, Size, const ToastOptions&) { return false; }

void BaseToast::addToLayer(Node* layer, int zOrder) {
  _view->setCascade(true);
  // The view can't be seen or touched until its turn has come.
  _view->setVisible(false);
  layer->addChild(_view, zOrder);
}

void BaseToast::startAnimation(EndCallback endCallback) {
  // A view that isn't on the stage would never send the exit event, so the end is reported right
  // away.
  if (!_view || !_view->isRunning()) return endCallback(this);
  // The reference keeps the toast alive until its end is told, and `isTold` makes sure that a
  // second exit isn't reported.
  _view->addStageHandler(Node::StageEvent::kExit, [self = Ref<BaseToast>(this), endCallback, isTold = false]() mutable {
    if (!std::exchange(isTold, true)) endCallback(self.get());
  });
  _view->setVisible(true);
  _view->setOpacity(0);
  _view->runAction(createMotion());
}

void BaseToast::removeView() {
  if (_view) _view->removeFromParent();
}

void BaseToast::onDispose() {
  // The view's exit handler refers to the toast and the toast to the view. Letting go of the view
  // here breaks that ring.
  _view = nullptr;
  DisposableObject::onDispose();
}

bool SimpleToast::setup(Node* layer, Size, const ToastOptions& options) {
  _duration = options.duration.value_or(_duration);
  _showTime = options.showTime.value_or(_showTime);
  addToLayer(layer, 1001);
  getView()->setPosition(0, 0);
  return true;
}

Ref<Action> SimpleToast::createMotion() {
  // The time still needed after `_showTime`: a text that takes 3 seconds to read, with 1 second of
  // show time, leaves 2 for `WaitForTapAction`. Short texts leave 0.
  const float readingTime = std::max(0.f, countSecondsToRead(getWords(*getView())) - _showTime);
  return act::sequence({act::spawn({act::moveBy(_duration, {0, 80}), act::fadeIn(_duration)}), act::delay(_showTime),
                        WaitForTapAction(readingTime), act::fadeOut(0.5f), act::removeSelf()});
}

// Places the toast in the middle of the window's upper edge, from where it drops in.
void GamePlayToast::placeAtTop(Node* layer) {
  Size window = Stage::getWindowSize();
  // Makes up for the anchor, so that the panel is centred whatever its anchor is. With an anchor
  // of 0 and a width of 400 this is -200.
  float fromMiddle = (getView()->getAnchorPoint().x - 0.5f) * getView()->getWidth();
  getView()->setPosition(layer->convertToNodeSpace({window.width / 2 + fromMiddle, window.height}));
}

bool GamePlayToast::setup(Node* layer, Size, const ToastOptions& options) {
  _duration = options.duration.value_or(_duration);
  addToLayer(layer, 1001000);
  placeAtTop(layer);
  return true;
}

Ref<Action> GamePlayToast::createMotion() {
  constexpr float kDrop = 120, kTime = 0.3f;
  return act::sequence({act::spawn({act::moveBy(kTime, {0, -kDrop}), act::fadeIn(kTime)}), act::delay(_duration),
                        act::spawn({act::moveBy(kTime, {0, kDrop}), act::fadeOut(kTime)}), act::removeSelf()});
}

bool DateBattleToast::setup(Node* layer, Size, const ToastOptions&) {
  addToLayer(layer, 1001);
  placeAtTop(layer);
  return true;
}

// Has no way out of its own, so in a `GamePlayToastManager` the toasts behind it wait until its
// view is removed.
Ref<Action> DateBattleToast::createMotion() { return act::spawn({act::moveBy(0.3f, {0, -120}), act::fadeIn(0.3f)}); }
