#include "story/Screens.h"

#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/scene/SceneNames.h"
#include "qel/base/server/WaitingManager.h"
#include "qel/base/view/ViewEvents.h"
#include "vosk/Injector.h"
#include "vosk/View.h"

namespace story {

BaseSceneMediator* Screens::getScene() const {
  return _owner.getInjector() ? _owner.getInjector()->getInstance<BaseSceneMediator>("activeScene").get() : nullptr;
}

std::string_view Screens::getTopViewName() const { return getScene() ? getScene()->getTopViewName() : ""; }

bool Screens::isInBattle() const { return getScene() && isBattleScene(getScene()->getViewName()); }

bool Screens::hasPopup() const { return getScene() && getScene()->getPopupViewAtIndex(-1); }

bool Screens::isBusy() const {
  return !getScene() || !getScene()->isAtRest() || _owner.getInjector()->getInstance<WaitingManager>()->isWaiting();
}

Node* Screens::findScreenOf(const Node& node) const {
  Node* screen = nullptr;
  for (Node* above = const_cast<Node*>(&node); above && above->getParent(); above = above->getParent())
    if (!getViewName(above).empty() && (!getScene() || above != getScene()->getView())) screen = above;
  return screen;
}

bool Screens::isOpen(const Node* screen) const {
  const BaseSceneMediator* scene = getScene();
  if (!scene || !screen) return false;
  for (int i = 0; const Node* popup = scene->getPopupViewAtIndex(i); ++i)
    if (popup == screen) return true;
  return screen == scene->getTopView();
}

bool Screens::isInFront(const Node* screen) const {
  return isOpen(screen) && screen == (hasPopup() ? getScene()->getPopupViewAtIndex(-1) : getScene()->getTopView());
}

void Screens::goHome() const {
  if (!getScene() || isHomeOnTop()) return;
  getScene()->closePopups();
  if (getScene()->getViewName() == "mainScene")
    _owner.dispatch(ViewEvent(EVT_SWITCH_VIEW, "homeView"));
  else
    _owner.dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene"));
}

}  // namespace story
