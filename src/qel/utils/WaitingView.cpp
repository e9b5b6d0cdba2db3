/*
 * Builds and drives the waiting overlay: one node above the scenes that holds a mask, a layer that
 * blocks touches, and a widget for each style, made on first use. `show` blocks touches at once
 * and then calls `reveal`, directly or after a delay; `hide` undoes both. All calls share one
 * mask, one tap callback and one pending task, so the latest `show` replaces what earlier ones
 * asked for.
 */
#include "qel/utils/WaitingView.h"

#include "engine/anim/Skeleton.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/nodes/TouchLayer.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/view/ViewEvents.h"

namespace {

constexpr Vec2 kCentre{0.5f, 0.5f};
constexpr float kMaskOpacity = 180;
// Milliseconds until the overlay can be seen when it shows itself.
constexpr double kRequestDelayMs = 200;

// Falls back to an empty node if the animation can't be created, so callers can place and add the
// result without a check.
Ref<Node> createLoading() {
  Ref<Skeleton> loading = Skeleton::create("asset/anim/loading.skel");
  if (!loading) return make<Node>();
  loading->play("stand", true);
  return loading;
}

// The tip "Failed" with code "12" and detail "x" gives "Failed" and below it "(12:x)". `data.tip`
// must be set, which `showTip` checks first.
std::string tipLine(const WaitingData& data) {
  if (!data.errCode) return *data.tip;
  return StringFormat("{}\n({}{})", *data.tip, *data.errCode, data.detail ? ":" + *data.detail : "");
}

}  // namespace

WaitingView::WaitingView() : _view(make<Node>()) {
  buildMask();
  Stage::getNotificationNode()->addChild(_view);
}

void WaitingView::userInject() {
  mapEventListener(EVT_WAITING_CHANGED, &WaitingView::onWaitingChanged);
  Stage::followShape(*_view, bind(&WaitingView::fitWindow));
}

// The pending task goes first, so that no reveal comes after the overlay has left the stage.
void WaitingView::onDispose() {
  cancelDelayCall(_delayShowTask);
  _view->removeFromParent();
  Injectable::onDispose();
}

void WaitingView::buildMask() {
  auto mask = make<Panel>();
  mask->setName("mask_layer");
  mask->setAnchorPoint(kCentre);
  mask->setBackgroundColor({0, 0, 0});
  mask->setVisible(false);
  _mask = mask.get();
  _view->addChild(mask);

  // Takes every touch while the mask is there, even before the mask can be seen.
  auto blocker = make<TouchLayer>();
  blocker->setPriority(-1);
  blocker->began = [](Vec2) { return true; };
  // A strong reference would form a ring, since this object owns the view that holds the blocker,
  // and neither would be freed.
  blocker->ended = [self = WeakRef<WaitingView>(this)](Vec2) {
    // The member is emptied before the call, so a second tap finds nothing, and a callback that
    // calls `show` can set a new one without losing it.
    if (self) std::exchange(self->_touchCallback, {})();
  };
  mask->addChild(blocker);
}

void WaitingView::fitWindow() {
  Size window = Stage::getWindowSize();
  _view->setPosition(window.width / 2, window.height / 2);
  _mask->setContentSize(window);
  // The blocker is the mask's only child. It needs the same size, or touches near the edges would
  // get past it.
  _mask->getChildren()[0]->setContentSize(window);
}

WaitingView::Widget& WaitingView::getWidget(WaitingStyle style) {
  // The styles count from 1: `kLoading` uses slot 0 and `kLoadingAndTip` slot 2.
  Widget& widget = _widgets[static_cast<int>(style) - 1];
  if (widget.node) return widget;
  if (style == WaitingStyle::kLoading) {
    widget.node = createLoading();
  } else {
    bool hasLoading = style == WaitingStyle::kLoadingAndTip;
    widget.node = make<Node>();
    widget.node->setCascade(true);
    auto background = make<Image>("asset/ui/bg/bg_cjlj.png");
    background->setName("bg");
    background->setCascade(true);
    widget.node->addChild(background);
    Vec2 centre{background->getWidth() / 2, background->getHeight() / 2};

    auto tip = make<Text>("", 24);
    tip->setName("tip_text");
    tip->setFont("secondary");
    tip->setTextColor({78, 80, 109});
    // With the animation in the centre, the text gets a lower box, moved up by 65. Alone it gets
    // the full 160 in the middle.
    tip->setTextArea({360, hasLoading ? 60.f : 160.f});
    tip->setAlign(TextAlign::kCenter, TextVerticalAlign::kMiddle);
    tip->setPosition(centre + Vec2{0, hasLoading ? 65.f : 0.f});
    widget.tip = tip.get();
    background->addChild(tip);
    if (hasLoading) {
      Ref<Node> loading = createLoading();
      loading->setPosition(centre);
      background->addChild(loading);
    }
  }
  widget.node->setVisible(false);
  _view->addChild(widget.node);
  return widget;
}

void WaitingView::show(WaitingStyle style, const std::optional<WaitingData>& data) {
  getWidget(style);
  fitWindow();
  // A `show` without data also drops the callback of an earlier one.
  _touchCallback = data ? data->onTouch : nullptr;
  _mask->setVisible(true);
  _inShow = true;
  // Otherwise the reveal of an earlier `show` could still come and put its style over this one.
  cancelDelayCall(_delayShowTask);
  if (!data || !data->delay) return reveal(style, data);
  // The mask is transparent but stays visible, because its blocker must already work during the
  // delay.
  _mask->setOpacity(0);
  _delayShowTask = delayCallByTime(*data->delay, [self = WeakRef<WaitingView>(this), style, data] {
    if (self) self->reveal(style, data);
  });
}

void WaitingView::reveal(WaitingStyle style, const std::optional<WaitingData>& data) {
  _delayShowTask = nullptr;
  _mask->setOpacity(kMaskOpacity);
  for (Widget& widget : _widgets) {
    if (!widget.node) continue;
    bool isAsked = &widget == &getWidget(style);
    // An animation left from an earlier tip would go on changing the scale and opacity that
    // `showTip` sets.
    if (widget.tip) widget.node->stopAllActions();
    // For a tip style without data only the mask appears.
    widget.node->setVisible(isAsked && (!widget.tip || data));
    if (isAsked && widget.tip && data) showTip(widget, *data);
  }
}

void WaitingView::showTip(Widget& widget, const WaitingData& data) {
  // Without a new tip the widget keeps the text it had before.
  if (data.tip) widget.tip->setString(tipLine(data));
  widget.node->setScale(data.noAction ? 1 : 0.5f);
  widget.node->setOpacity(data.noAction ? 255 : 122);
  if (!data.noAction) widget.node->runAction(act::spawn({act::scaleTo(0.2f, 1), act::fadeIn(0.2f)}));
}

void WaitingView::hide() {
  cancelDelayCall(_delayShowTask);
  _delayShowTask = nullptr;
  for (Widget& widget : _widgets)
    if (widget.node) widget.node->setVisible(false);
  _mask->setVisible(false);
  _touchCallback = nullptr;
  _inShow = false;
}

void WaitingView::onWaitingChanged(const Event& event) {
  // A wait that ends after 150 ms is never seen: `hide` cancels the reveal that was due at 200 ms.
  if (event.getData()["waiting"].isOn())
    show(WaitingStyle::kLoading, WaitingData{.delay = kRequestDelayMs});
  else
    hide();
}
