#include "qel/base/scene/PopupStack.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Aim.h"
#include "engine/stage/Stage.h"
#include "foundation/ErrorTrap.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/ClickSound.h"
#include "vosk/MediatorMap.h"
#include "vosk/PopupViewMediator.h"

namespace {

constexpr float kMaskFadeSeconds = 0.2f;

// True if the point lies on something that the popup shows, so that a tap there isn't one beside the popup. Parts as
// large as the popup's view don't count themselves, but what lies inside them does.
bool isOnPopup(const Node& view, Vec2 point) {
  if (view.getUserValue(kTakesTapAnywhere).isOn()) return false;
  const Rect screen = view.getWorldBox();
  for (const Ref<Node>& part : view.getChildren()) {
    const Rect box = part->getWorldBox();
    bool isScreenWide = box.width >= screen.width && box.height >= screen.height;
    if (part->isVisible() && (isScreenWide ? isOnPopup(*part, point) : box.contains(point))) return true;
  }
  return false;
}

}  // namespace

PopupViewMediator* PopupStack::getMediator(const Node* view) const {
  return _scene.getMediatorMap()->retrieveMediator<PopupViewMediator>(view);
}

Node* PopupStack::getAt(int index) const {
  if (index < 0) index += static_cast<int>(_open.size());
  return index >= 0 && index < static_cast<int>(_open.size()) ? _open[static_cast<size_t>(index)].view.get() : nullptr;
}

bool PopupStack::isMoving() const {
  return !_closing.empty() ||
         std::any_of(_open.begin(), _open.end(), [](const Popup& popup) { return popup.isMoving; });
}

PopupStack::Popup* PopupStack::findOpen(const Node* view) {
  for (Popup& popup : _open)
    if (popup.view == view) return &popup;
  return nullptr;
}

Ref<Node> PopupStack::makeHolder(const Ref<Node>& view, const ViewOptions& options) {
  Ref<Panel> mask = make<Panel>();
  Stage::fillWindow(*mask);
  mask->setName("mask");
  mask->setBackgroundColor({0, 0, 0, 255});
  mask->setOpacity(options.maskOpacity);
  if (!options.background.empty()) {
    const Ref<Image> picture = make<Image>(options.background);
    mask->setOpacity(255);
    mask->addChild(picture);
    keepCovering(*picture);
  }
  mask->setTouchEnabled(true);
  mask->addTouchEventListener(_scene.whileAlive([this, view = view.get()](Node* sender, TouchEventType type) {
    if (type != TouchEventType::kEnded || !findOpen(view) || isOnPopup(*view, sender->getTouchEndPosition())) return;
    const Ref<PopupViewMediator> mediator(getMediator(view));
    if (!mediator) return;
    qelAudio::playClick({}, [&] {
      mediator->onTouchMaskLayer();
      if (mediator->isClosing()) qelAudio::nameClick("Se_Click_Close_2");
    });
  }));
  Ref<Node> holder = make<Node>();
  holder->setName("popup");
  Stage::fillWindow(*holder);
  holder->addChild(mask);
  return holder;
}

void PopupStack::show(const Ref<Node>& view, const ViewOptions& options, const Value& data,
                      const PopupDelegate& delegate) {
  Ref<Node> holder = makeHolder(view, options);
  _open.push_back({view, holder, options.transition});
  _scene.getLayer(SceneLayer::kPopups)->addChild(holder);
  // What lies in a popup that is still growing is placed as in the full-size one. The motion then goes on.
  Stage::followShape(*view, [&node = *view] { node.setScale(1); });
  const Callback<void()> fit = fitWithWindow(_scene, *view, options.fullScreen);
  holder->addChild(view);
  if (PopupViewMediator* popup = getMediator(view.get())) popup->setPopupDelegate(delegate);
  fit();
  // Each of these steps may close the popup again.
  Ref<BaseViewMediator> mediator(_scene.getMediatorMap()->retrieveMediator<BaseViewMediator>(view.get()));
  if (mediator && findOpen(view.get())) trycall([&] { mediator->enterWithData(data); });
  if (findOpen(view.get())) runEnterTransition(view);
  Aim::changeView(true);
}

void PopupStack::runEnterTransition(const Ref<Node>& view) {
  const ViewTransitionType transition = findOpen(view.get())->transition;
  if (PopupViewMediator* mediator = getMediator(view.get()))
    trycall([&] { mediator->willStartEnterTransition(transition); });
  Popup* popup = findOpen(view.get());
  if (!popup) return;

  auto finish = _scene.whileAlive([this, view = view.get(), transition] {
    if (Popup* popup = findOpen(view)) popup->isMoving = false;
    if (PopupViewMediator* mediator = getMediator(view)) mediator->didFinishEnterTransition(transition);
  });
  if (transition == ViewTransitionType::kNone) return void(trycall(finish));
  popup->isMoving = true;
  Node* mask = popup->holder->child("mask");
  const float opacity = mask->getOpacity();
  mask->setOpacity(0);
  mask->runAction(act::fadeTo(kMaskFadeSeconds, opacity));
  view->setOpacity(0);
  view->runAction(PopViewAction({}, finish));
}

void PopupStack::remove(Node* view) {
  Popup* found = findOpen(view);
  if (!found) return;
  Popup popup = *found;
  _open.erase(_open.begin() + (found - _open.data()));
  _closing.push_back(popup);
  if (PopupViewMediator* mediator = getMediator(view))
    trycall([&] { mediator->willStartExitTransition(popup.transition); });
  if (popup.transition == ViewTransitionType::kNone) return finishExit(popup);
  runExitTransition(popup);
}

void PopupStack::runExitTransition(const Popup& popup) {
  Ref<Panel> shield = make<Panel>();
  Stage::fillWindow(*shield);
  shield->setTouchEnabled(true);
  popup.holder->addChild(shield);
  popup.holder->child("mask")->stopAllActions();
  popup.holder->child("mask")->runAction(act::fadeOut(kMaskFadeSeconds));
  popup.view->stopAllActions();
  popup.view->runAction(PopViewCloseAction(0.1f, _scene.whileAlive([this, popup] { finishExit(popup); })));
}

void PopupStack::finishExit(const Popup& popup) {
  std::erase_if(_closing, [&](const Popup& other) { return other.view == popup.view; });
  if (PopupViewMediator* mediator = getMediator(popup.view.get()))
    trycall([&] { mediator->didFinishExitTransition(popup.transition); });
  popup.holder->removeFromParent();
  Aim::changePlace();
}
