/*
 * Runs a scene as six stacked layers, with a stack of full screens and a stack of popups on top of
 * them. Opening or switching a screen first closes the popups and then hands over to the view
 * stack. That stack calls back as a friend: `onPreloadingChanged` turns the waiting overlay on and
 * off, and `onTopViewChanged` picks the music. While registered, the scene is mapped in the
 * injector as "activeScene", which is how other code finds it.
 */
#include "qel/base/scene/BaseSceneMediator.h"

#include <ranges>
#include <set>

#include "engine/stage/Stage.h"
#include "foundation/EventDispatcher.h"
#include "foundation/Log.h"
#include "qel/base/server/WaitingManager.h"
#include "qel/base/view/AlertMediator.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/qelAudio.h"
#include "vosk/GameContext.h"
#include "vosk/MediatorMap.h"
#include "vosk/PopupViewMediator.h"
#include "vosk/View.h"

namespace {

// Must keep the order and number of `SceneLayer`: `onRegister` names the layers by index, and
// `getLayer` finds them by the enum's value.
constexpr std::string_view kLayerNames[] = {"areas", "popups", "tipToasts", "guide", "gamePlayToasts", "touchEffect"};

// Asks the popup's own mediator to close it, which lets the popup refuse. A view without such a
// mediator is taken off the stack directly.
void closePopup(const MediatorMap& mediators, PopupStack& popups, Node* view) {
  if (auto* popup = mediators.retrieveMediator<PopupViewMediator>(view))
    popup->close();
  else
    popups.remove(view);
}

}  // namespace

BaseSceneMediator::BaseSceneMediator() = default;

void BaseSceneMediator::onRegister() {
  BaseViewMediator::onRegister();
  getInjector()->mapValue("BaseSceneMediator", Ref<Object>(this), "activeScene");
  Stage::fillWindow(*getView());
  for (size_t i = 0; i < _layers.size(); ++i) {
    _layers[i] = make<Node>();
    _layers[i]->setName(kLayerNames[i]);
    getView()->addChild(_layers[i]);
  }
  Node* toasts = getLayer(SceneLayer::kTipToasts);
  // The toast layer's origin is the middle of the window, so it has to be placed again whenever
  // the window changes its shape.
  const auto centre = [toasts] {
    toasts->setPosition(Stage::getWindowSize().width / 2, Stage::getWindowSize().height / 2);
  };
  centre();
  Stage::followShape(*toasts, centre);
  mapEventListener(getMediatorMap()->getViewEventDispatcher(), EVT_CLOSE_POPUP,
                   {this, &BaseSceneMediator::onClosePopup});
}

void BaseSceneMediator::onRemove() {
  // A new scene may have taken over the mapping before this one is removed, and its entry must
  // survive.
  if (getInjector()->getInstance("BaseSceneMediator", "activeScene") == this)
    getInjector()->unmap("BaseSceneMediator", "activeScene");
  // Gives back a `begin` that is still open, since a scene removed while a screen loads would
  // otherwise leave the overlay on.
  if (std::exchange(_isWaiting, false)) _waitingManager->end();
  BaseViewMediator::onRemove();
}

void BaseSceneMediator::enterWithData(const Value& data) {
  BaseViewMediator::enterWithData(data);
  if (data.has("viewName")) pushView(makeView(data["viewName"].text()), data);
}

std::string_view BaseSceneMediator::getTopViewName() const { return ::getViewName(getTopView()); }

// Closes all popups first, since those of the old screen would hide the new one.
void BaseSceneMediator::pushView(const Ref<Node>& view, const Value& data) {
  closePopups();
  _views.push(view, data);
}

void BaseSceneMediator::switchView(const Ref<Node>& view, const Value& data) {
  closePopups();
  _views.replaceTop(view, data);
}

void BaseSceneMediator::dismissView(Node* view, const Value& data) {
  // The view to dismiss may be one that was opened as a popup.
  _popups.remove(view);
  // Reports the last view only if the stack refused to dismiss it and it is really the top one; a
  // null view or a popup doesn't count.
  if (!_views.dismiss(view, data) && view && view == getTopView()) onLastViewDismissed(data);
}

bool BaseSceneMediator::closeTopPopupView() {
  Node* view = getPopupViewAtIndex(-1);
  if (view) closePopup(*getMediatorMap(), _popups, view);
  return view;
}

void BaseSceneMediator::closePopups() {
  constexpr int kMost = 20;  // closing one popup may open another
  // Popups that were already asked. Some stay open, and without this set the loop would ask the
  // topmost of them again and again.
  std::set<const Node*> asked;
  const auto findNext = [&] {
    // Looks from the top down for a popup not asked yet. With A, B and C open and C refusing, -1
    // gives C again, so the next one is B at -2. Past the lowest popup the result is null, which
    // is never in the set, so the search ends.
    int place = -1;
    while (asked.contains(getPopupViewAtIndex(place))) --place;
    return getPopupViewAtIndex(place);
  };
  while (std::ssize(asked) < kMost) {
    Node* view = findNext();
    if (!view) return;
    asked.insert(view);
    // An alert that must be answered is skipped, but it already counts as asked, so the search
    // moves on to those below it.
    if (!view->getUserValue(AlertMediator::kMustAnswer).isOn()) closePopup(*getMediatorMap(), _popups, view);
  }
}

void BaseSceneMediator::showPopup(const Ref<Node>& view, const ViewOptions& options, const Value& data,
                                  const PopupDelegate& delegate) {
  _popups.show(view, options, data, delegate);
}

void BaseSceneMediator::onClosePopup(const Event& event) { _popups.remove(event.as<VoskViewEvent>()->getTargetView()); }

LayoutFrame BaseSceneMediator::getLayoutFrame() const {
  const Size window = Stage::getWindowSize();
  const Insets insets = Stage::getSafeInsets();
  return {{0, 0, window.width, window.height}, insets.left, insets.right};
}

Ref<Node> BaseSceneMediator::makeView(std::string_view viewName) const {
  if (Ref<Node> view = getInjector()->createView(viewName)) return view;
  throw std::runtime_error("no module brings the view \"" + std::string(viewName) + '"');
}

// The waiting overlay keeps the player from touching the old screen while the new one loads.
void BaseSceneMediator::onPreloadingChanged() {
  // Acts on changes only, so that each `begin` is matched by one `end` even if the stack reports
  // the same state twice.
  if (_views.isPreloading() == _isWaiting) return;
  _isWaiting = !_isWaiting;
  if (_isWaiting)
    _waitingManager->begin();
  else
    _waitingManager->end();
}

void BaseSceneMediator::onTopViewChanged(Node* view) {
  // A screen without music of its own plays that of the nearest screen below it, also when it comes back into sight.
  std::string music;
  const auto isAbove = [view](const Ref<Node>& one) { return one != view; };
  // Later children lie higher, so the walk goes backwards, skips what is above `view`, and keeps
  // the first music found. If `view` has none and the screen below has "a", "a" plays.
  for (const Ref<Node>& one : view->getParent()->getChildren() | std::views::reverse | std::views::drop_while(isAbove))
    if (auto* area = getMediatorMap()->retrieveMediator<QelAreaViewMediator>(one.get()); area && music.empty())
      music = area->getMusicId();
  // The scene's own music is only a fallback for its first screen. Later, if no screen names any,
  // what is playing goes on.
  const bool isFirst = !std::exchange(_hasShownView, true);
  if (isFirst && music.empty()) music = getMusicId();
  if (!music.empty()) qelAudio::play(music);
}
