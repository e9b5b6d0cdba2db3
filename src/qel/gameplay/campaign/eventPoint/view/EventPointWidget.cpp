#include "qel/gameplay/campaign/eventPoint/view/EventPointWidget.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/utils/qelAudio.h"
#include "story/StoryDirector.h"

Ref<Node> EventPointWidget::createWidgetNode() { return Layouts::load("asset/ui/eventPoint/point"); }

void EventPointWidget::userInject() {
  BaseWidget::userInject();
  const Value& place = _point.getConfig()["Coordinate"];
  getView()->setName(_point.getEventPointId());
  getView()->setPosition(static_cast<float>(place[0].asNumber()), static_cast<float>(place[1].asNumber()));
  showResource();
  ui::onTap(*this, getView(), [this] {
    qelAudio::play("Se_Click_Common_2");
    if (const Value& guide = _point.getEvent()["guide"]) _storyDirector->getGuideAgent().trigger(guide);
    onTap();
  });
  if (bobs())
    child("body")->runAction(act::repeatForever(act::sequence(
        {act::easeSineInOut(act::moveBy(0.9f, {0, 7})), act::easeSineInOut(act::moveBy(0.9f, {0, -7}))})));
  mapEventListener(EVT_EVEVTPOINTS_REFRESH, &EventPointWidget::refreshView);
  getView()->schedule(whileAlive([this](float) { refreshView(); }), 1);
  refreshView();
}

void EventPointWidget::showResource() {
  const std::string_view resource = _point.getConfig()["Resource"].text();
  const bool isModel = !ConfigReader::getRecordById("BattleModel", resource).isNothing();
  child("body.medal")->setVisible(isModel);
  child("body.medal.question")->setVisible(_point.getType() == EventPointType::kStory);
  child("body.medal.fist")->setVisible(_point.getType() == EventPointType::kBattle);
  child("body.picture")->setVisible(!isModel);
  if (isModel)
    child<Image>("body.medal.head")->setPicture(RoleFactory::createRolePicPath(resource, RolePicType::kNormalPoint));
  else
    child<Image>("body.picture")->setPicture(resource);
}

void EventPointWidget::refreshView() {
  setVisible(_point.isEndAndCanShow() && !_isStarHidden);
  child("glitter")->setVisible(isOpen());
  child("done")->setVisible(!isOpen());
}

void EventPointWidget::refreshStar(std::string_view) {
  constexpr Vec2 kFromTheSky{150, 170};
  if (_point.getType() != EventPointType::kStar) return;
  _isStarHidden = false;
  refreshView();
  Node* star = child("body.picture");
  star->stopAllActions();
  star->setPosition(kFromTheSky);
  star->runAction(act::easeSineOut(act::moveTo(0.5f, {})));
}

void EventPointWidget::hideStar() {
  _isStarHidden = _point.getType() == EventPointType::kStar;
  refreshView();
}

void EventPointWidget::onTap() {
  const Value& event = _point.getEvent();
  if (_point.getType() == EventPointType::kStory) return tellStory();
  if (_point.getType() != EventPointType::kReward) return trigger();
  dispatch(PopupEvent("descRewardView", Value::map({{"eventPointId", _point.getEventPointId()},
                                                    {"skillId", event["skill"]},
                                                    {"rewardId", event["reward"]},
                                                    {"text", event["text"]}})));
}

void EventPointWidget::trigger() {
  if (isOpen()) _eventPoints->trigger(_point.getEventPointId());
}

// Plays the point's story. `onEnd` doesn't use this widget, which may be gone by then: its page can be built anew while
// the story plays.
void EventPointWidget::tellStory() {
  const auto onEnd = [&system = *_eventPoints, &point = _point](const story::StoryScript*,
                                                                story::ScriptContext& context) {
    system.endStory(point, context.getVar("curOptionId").text());
  };
  _storyDirector->getStoryAgent().play(_point.getEvent()["story"], _eventPoints->whileAlive(onEnd));
}
