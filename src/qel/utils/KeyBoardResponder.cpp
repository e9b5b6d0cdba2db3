#include "qel/utils/KeyBoardResponder.h"

#include <algorithm>

#include "engine/stage/Stage.h"
#include "engine/stage/TouchDispatcher.h"
#include "engine/widgets/Widgets.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/WaitingView.h"
#include "vosk/Injector.h"

namespace {

constexpr float kBelowAllWords = 8;

void press(Node& node, Vec2 point) {
  for (const TouchEventType type : {TouchEventType::kBegan, TouchEventType::kEnded})
    TouchDispatcher::send(node, type, point);
}

bool hasButton(const Node& node) {
  return node.isVisible() &&
         (dynamic_cast<const Button*>(&node) ||
          std::ranges::any_of(node.getChildren(), [](const auto& part) { return hasButton(*part); }));
}

bool isWithin(const Node* node, const Node* screen) {
  while (node && node != screen) node = node->getParent();
  return node;
}

// Returns the first node inside `node` that has the mark, or null. With `isShown`, only nodes that can be seen count.
Node* findMarked(const Node& node, const char* mark, bool isShown) {
  for (const Ref<Node>& part : node.getChildren()) {
    if (part->getUserValue(mark).isOn() && (!isShown || part->isShown())) return part.get();
    if (Node* marked = findMarked(*part, mark, isShown)) return marked;
  }
  return nullptr;
}

// Taps the marked node on the screen. Returns false if none can be seen.
bool pressMarked(const Node* screen, const char* mark) {
  const Ref<Node> marked{screen ? findMarked(*screen, mark, true) : nullptr};
  if (marked) press(*marked, marked->getWorldBox().middle());
  return static_cast<bool>(marked);
}

void leaveTopScreen(BaseSceneMediator& scene) {
  const Node* screen = scene.getTopView();
  if (auto* leaving = dynamic_cast<LeavingScreen*>(scene.getViewMediator(screen))) return leaving->onClickBack();
  if (!pressMarked(screen, kTakesBackKey) && (!screen || !findMarked(*screen, kTakesBackKey, false))) scene.popView();
}

// Taps the screen if it waits for a tap anywhere, as a reward does. A screen with buttons doesn't.
void goOn(const BaseSceneMediator& scene) {
  const Node *popup = scene.getPopupViewAtIndex(-1), *screen = popup ? popup : scene.getTopView();
  if (!screen || hasButton(*screen)) return;
  const Vec2 point{Stage::getWindowSize().width / 2, kBelowAllWords};
  const Ref<Node> taker(Stage::findTouchTarget(point));
  if (isWithin(taker.get(), popup ? popup->getParent() : screen)) press(*taker, point);
}

}  // namespace

void KeyBoardResponder::userInject() {
  mapEventListener(EVT_KEY_BOARD_PRESSED, &KeyBoardResponder::onKeyBoardPressed);
  mapEventListener(EVT_RESIGN_ACTIVE, &KeyBoardResponder::onAppWillResignActive);
}

void KeyBoardResponder::onKeyBoardPressed(const Event& event) {
  const int64_t key = event.getData()["keyCode"].asInt();
  const auto scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
  if (scene && (key == kKeySpace || key == kKeyEnter)) return goOn(*scene);
  if (key != kKeyBack || _filter() || _waitingView->isVisible()) return;
  goBack();
}

void KeyBoardResponder::goBack() {
  Ref<BaseSceneMediator> scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
  // While a screen loads or a popup moves, the key does nothing: nobody closes a popup that they haven't seen yet.
  if (!scene || !scene->isAtRest()) return;
  const Node* popup = scene->getPopupViewAtIndex(-1);
  if (pressMarked(popup ? popup : scene->getTopView(), kGoesWithBackKey)) return;
  if (auto* leaving = dynamic_cast<LeavingScreen*>(scene->getViewMediator(popup))) return leaving->onClickBack();
  if (pressMarked(popup, kTakesBackKey) || scene->closeTopPopupView()) return;
  std::string_view name = scene->getViewName(), top = scene->getTopViewName();
  if (name == "mainScene" && top != "homeView") return leaveTopScreen(*scene);
  if (name == "wofScene" && top != "wofSingleMainView") return leaveTopScreen(*scene);
  if (name == "mainScene" && pressMarked(scene->getTopView(), kTakesBackKey)) return;
  if (name == "mainScene") return askToQuit();
  if (name == "launchScene") return top == "ServerListView" ? scene->popView() : askToQuit();
  // The back key doesn't leave the world map, or a battle that is still loading.
  if (PausableScreen* battle = findPausable()) battle->onPause();
}

PausableScreen* KeyBoardResponder::findPausable() const {
  Ref<BaseSceneMediator> scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
  return scene ? dynamic_cast<PausableScreen*>(scene->getViewMediator(scene->getTopView())) : nullptr;
}

void KeyBoardResponder::onAppWillResignActive() {
  PausableScreen* battle = findPausable();
  if (battle && battle->canPause()) battle->onPause();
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
