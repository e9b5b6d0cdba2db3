#include "qel/assets/tips/ItemTips.h"

#include <cmath>

#include "engine/nodes/Actions.h"
#include "qel/assets/icons/BaseIconWidget.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/tips/Hint.h"
#include "qel/base/systems/RewardSystem.h"
#include "vosk/Injector.h"
#include "vosk/Mediator.h"

namespace {

// Returns the view of the whole screen, also if `screen` is only a widget.
Node* viewOf(ViewPart& screen) { return screen.getMediator() ? screen.getMediator()->getView() : screen.getView(); }

// Removes the tip when its icon moves: a mouse wheel scrolls a list without a touch.
void endWithMove(Node& tip, Node& icon) {
  constexpr float kStillness = 5;
  const auto check = [&tip, icon = WeakRef<Node>(&icon), place = icon.convertToWorldSpace({})] {
    const Vec2 way = icon ? icon->convertToWorldSpace({}) - place : Vec2{};
    if (!icon || std::abs(way.x) + std::abs(way.y) > kStillness) tip.removeFromParent();
  };
  tip.runAction(act::repeatForever(act::sequence({act::delay(0.1f), act::call(check)})));
}

}  // namespace

void showItemTips(ViewPart& screen, Node* icon, const Value& info, const ItemTipOptions& options) {
  hideItemTips(screen);
  Ref<Node> view = screen.getInjector()->createView("ItemTipsView");
  if (!view) return;
  view->setTag(ItemTipsViewTag);
  viewOf(screen)->addChild(view, kItemTipsZOrder);
  Value style = Value::map({{"needDelay", options.needDelay}});
  if (options.direction) style.set("direction", *options.direction);
  screen.dispatch(
      Event(EVT_SHOW_ITEMTIP,
            Value::map({{"info", RewardSystem::parseInfo(info)}, {"icon", Ref<Node>(icon)}, {"style", style}})));
}

void hideItemTips(ViewPart& screen) {
  if (Node* tip = viewOf(screen)->getChildByTag(ItemTipsViewTag)) tip->removeFromParent();
}

void IconFactory::bindTouchHander(BaseIconWidget* icon, ViewPart* screen, const Value& info,
                                  const ItemTipOptions& options) {
  if (!icon) return;
  icon->setTouchEnabled(true);
  icon->setSwallowTouches(options.swallowTouches.value_or(!options.needDelay));
  icon->addTouchEventListener([weak = WeakRef<ViewPart>(screen), info, options](Node* touched, TouchEventType type) {
    Ref<ViewPart> alive = weak.lock();
    if (!alive) return;
    if (type == TouchEventType::kBegan) showItemTips(*alive, touched, info, options);
    if (type == TouchEventType::kMoved && options.stopActionWhenMove) hideItemTips(*alive);
    Node* tip = viewOf(*alive)->getChildByTag(ItemTipsViewTag);
    if (!tip || type == TouchEventType::kMoved) return;
    if (type == TouchEventType::kBegan) return Hint::press(*tip);
    endWithMove(*tip, *touched);
    Hint::letGo(*tip, type);
  });
}
