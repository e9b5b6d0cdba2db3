#include "qel/gameplay/events/miniGame/view/small/FlappyBirdMediator.h"

#include <cmath>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"
#include "qel/gameplay/events/miniGame/MiniGameEvents.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"
#include "qel/rules/miniGame/DeepSeaCourse.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "qel/utils/qelAudio.h"

void FlappyBirdMediator::setupUIViewHierarchy(const Value& data) {
  MiniGameScreen::setupUIViewHierarchy(data);
  _activity = Ref<DeepSeaSwimming>(_activitySystem->getActivityByType<DeepSeaSwimming>("DEEPSEA"));
  if (!_activity) return Stage::atFrameEnd(whileAlive([this] { dismiss(); }));
  _activity->whenClosed(whileAlive([this] { ActivityScreens::leave(*this); }));
  GameEffects::placeField(child("field"));
  child("field")->addChild(_bubbles, 2);
  child("field")->addChild(_sparks, 5);
  child("field.touch")->addTouchEventListener(bind(&FlappyBirdMediator::onTouchSea));
  getView()->schedule(bind(&FlappyBirdMediator::update));
  mapEventListener(EVT_ACTIVITY_MINIGAME_RESULT_SCUESS, &FlappyBirdMediator::onResult);
  startDive();
}

void FlappyBirdMediator::startDive() {
  _bestBefore = _activity->getHistoryHighestScore();
  _dive.emplace(_activity->getSeed());
  child("field.diver")->stopAllActions();
  child("txt_hint")->setVisible(true);
  setText("txt_score", "0");
  setRun(Run::kGoing);
  update(0);
}

void FlappyBirdMediator::playAgain() {
  if (_activity->getGameTimes() > 0 && _miniGameSystem->mayBegin())
    return _activitySystem->requestDoActivity(
        _activity->getId(), Value::map({{"doActivityType", MiniGameRules::kBeginRun}}),
        whileAlive([this](const Response&) { startDive(); }), whileAlive([this](const Response&) { dismiss(); }));
  if (_activity->getGameTimes() <= 0) ui::toast(*this, "SeaAdventure_Tips_2");
  dismiss();
}

void FlappyBirdMediator::onTouchSea(Node*, TouchEventType type) {
  if (type != TouchEventType::kBegan || !isPlaying()) return;
  _dive->stroke();
  child("txt_hint")->setVisible(false);
  qelAudio::play("Se_Arcade_Swish");
  _bubbles->show({DeepSeaCourse::kDiverX - 50, _dive->getDiverY() - 14});
}

void FlappyBirdMediator::update(float seconds) {
  if (!isPlaying()) return;
  showNews(_dive->advance(seconds, Stage::getWindowSize().width));
  showReefs();
  showDiver();
  if (_dive->isOver()) crash();
}

void FlappyBirdMediator::showNews(DeepSeaDive::News news) {
  if (!news.hasPassedReef && !news.hasTakenPearl) return;
  qelAudio::play(news.hasTakenPearl ? "Se_Arcade_Bonus" : "Se_Arcade_Point");
  setText("txt_score", std::to_string(_dive->getScore()));
  GameEffects::bump(child("txt_score"));
  if (!news.hasTakenPearl) return;
  const Vec2 place{DeepSeaCourse::kDiverX + 30, _dive->getDiverY()};
  _sparks->show(place);
  GameEffects::floatText(child("field"), place, StringFormat("+{}", DeepSeaCourse::kPearlPoints));
}

// Shows the reefs in sight, each on the node with the same index.
void FlappyBirdMediator::showReefs() {
  Node* holder = child("field.reefs");
  const auto& reefs = _dive->getReefs();
  while (holder->getChildren().size() < reefs.size()) holder->addChild(ui::copyOf(child("clone_reef")));
  for (size_t i = 0; i < holder->getChildren().size(); ++i) {
    Node* node = holder->getChildren()[i].get();
    node->setVisible(i < reefs.size());
    if (i >= reefs.size()) continue;
    const float half = std::round(reefs[i].gap / 2);
    node->setPosition(std::round(reefs[i].x - _dive->getDistance()), std::round(reefs[i].gapMiddle));
    node->child("upper")->setPosition(0, half);
    node->child("lower")->setPosition(0, -half);
    node->child("pearl")->setVisible(reefs[i].hasPearl);
  }
  constexpr float kSeaBedPattern = 400;
  Node* bed = child("field.bed");
  bed->setPosition(-std::round(std::fmod(_dive->getDistance(), kSeaBedPattern)), bed->getPosition().y);
}

void FlappyBirdMediator::showDiver() {
  const float rise = _dive->getRise();
  auto* diver = child<Image>("field.diver");
  diver->setPicture(rise > 120    ? "asset/ui/deepSea/diver_up.svg"
                    : rise < -220 ? "asset/ui/deepSea/diver_down.svg"
                                  : "asset/ui/deepSea/diver.svg");
  diver->setPosition(DeepSeaCourse::kDiverX, _dive->getDiverY());
}

void FlappyBirdMediator::crash() {
  setRun(Run::kSettling);
  qelAudio::play("Se_Arcade_Crash");
  _sparks->show({DeepSeaCourse::kDiverX + 20, _dive->getDiverY()});
  auto* diver = child<Image>("field.diver");
  diver->setPicture("asset/ui/deepSea/diver_down.svg");
  diver->runAction(act::easeSineIn(act::moveTo(0.5f, {DeepSeaCourse::kDiverX - 40, DeepSeaCourse::kSeaBed})));
  _miniGameSystem->requestActivityGameResult(_activity->getId(), _dive->getResult());
}
