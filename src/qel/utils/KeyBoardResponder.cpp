#include "qel/utils/KeyBoardResponder.h"

#include "engine/stage/Stage.h"
#include "engine/stage/TouchDispatcher.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/WaitingView.h"
#include "vosk/Injector.h"

namespace {

// That of the screen's top bar, if it shows one.
bool pressBackButton(const Node* screen) {
  const Node* bar = screen ? screen->findDescendant("topinfo_node") : nullptr;
  const Ref<Node> button(bar ? bar->findDescendant("back_btn") : nullptr);
  if (!button || !button->isShown()) return false;
  for (const TouchEventType type : {TouchEventType::kBegan, TouchEventType::kEnded})
    TouchDispatcher::send(*button, type, button->getWorldBox().middle());
  return true;
}

void leaveTopScreen(BaseSceneMediator& scene) {
  if (auto* screen = dynamic_cast<LeavingScreen*>(scene.getViewMediator(scene.getTopView())))
    return screen->onClickBack();
  if (!pressBackButton(scene.getTopView())) scene.popView();
}

}  // namespace

void KeyBoardResponder::userInject() {
  mapEventListener(EVT_KEY_BOARD_PRESSED, &KeyBoardResponder::onKeyBoardPressed);
  mapEventListener(EVT_RESIGN_ACTIVE, &KeyBoardResponder::onAppWillResignActive);
}

void KeyBoardResponder::onKeyBoardPressed(const Event& event) {
  if (event.getData()["keyCode"].asInt() != kKeyBack || _filter() || _waitingView->isVisible()) return;
  goBack();
}

void KeyBoardResponder::goBack() {
  Ref<BaseSceneMediator> scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
  if (!scene) return;
  if (auto* popup = dynamic_cast<LeavingScreen*>(scene->getViewMediator(scene->getPopupViewAtIndex(-1))))
    return popup->onClickBack();
  if (scene->closeTopPopupView()) return;
  std::string_view name = scene->getViewName(), top = scene->getTopViewName();
  if (name == "mainScene") return top == "homeView" ? askToQuit() : leaveTopScreen(*scene);
  if (name == "launchScene") return top == "ServerListView" ? scene->popView() : askToQuit();
  if (PausableScreen* battle = findPausable()) return battle->onPause();
  // Neither a match against somebody nor the world map is left by a key.
  if (name == "battleScene") dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene"));
}

PausableScreen* KeyBoardResponder::findPausable() const {
  Ref<BaseSceneMediator> scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
  return scene ? dynamic_cast<PausableScreen*>(scene->getViewMediator(scene->getTopView())) : nullptr;
}

void KeyBoardResponder::onAppWillResignActive() {
  PausableScreen* battle = findPausable();
  if (battle && !battle->isPaused()) battle->onPause();
}

void KeyBoardResponder::askToQuit() {
  auto button = [](std::string_view key) { return Value::map({{"btnText", Strings::get(key)}}); };
  dispatch(PopupEvent("alertView",
                      Value::map({{"title", Strings::get("Exit_Panel_Title")},
                                  {"content", Strings::get("Quit_TEXT_1")},
                                  {"sureBtn", button("Bargain_Text6")},
                                  {"cancelBtn", button("Bargain_Text7")}}),
                      bind(&KeyBoardResponder::onQuitAnswered)));
}

void KeyBoardResponder::onQuitAnswered(const Value& answer) {
  if (isConfirmed(answer)) Stage::end();
}
