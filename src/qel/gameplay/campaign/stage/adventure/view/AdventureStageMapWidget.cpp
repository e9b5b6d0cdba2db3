#include "qel/gameplay/campaign/stage/adventure/view/AdventureStageMapWidget.h"

#include <cmath>

#include "engine/anim/Skeleton.h"
#include "engine/nodes/Actions.h"
#include "engine/stage/Stage.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureBottomBar.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureCallShow.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureLook.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventurePointStrip.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureSkirmishWidget.h"
#include "qel/gameplay/campaign/stage/view/map/StageTabBar.h"
#include "qel/gameplay/player/develop/view/PrizeOfShow.h"
#include "qel/rules/Rewards.h"
#include "qel/utils/Guide.h"

void AdventureStageMapWidget::userInject() {
  StageScreenPart::userInject();
  _bottom =
      bindWidget<AdventureBottomBar>(_bottomPart, {.onBack = [this] { screen().getTabBar().select(StageType::kMain); },
                                                   .isBusy = [this] { return _areFriendsAtWork; }});
  _skirmish = bindWidget<AdventureSkirmishWidget>("skirmish", {.box = _bottom->getBox()});
  _callShow = bindWidget<AdventureCallShow>("call_show");
  _strip = bindWidget<AdventurePointStrip>("head.strip");
  // The adventure's head stays right below the top bar, however high the window is.
  growWithWindow(*child("head"), whileAlive([this](Size) {
    child("head")->setPosition(0, std::round((Stage::getWindowSize().height - getView()->getHeight()) / 2));
  }));
  mapEventListener(EVT_ADVENTURE_CALLFRIENDS_REFUSED, &AdventureStageMapWidget::onCallRefused);
  mapEventListener(EVT_ADVENTURE_FASTREWARD_SUESS, &AdventureStageMapWidget::onFastReward);
}

void AdventureStageMapWidget::updateView(bool reStart) {
  const AdventureStagePoint& point = _adventureSystem->getStage().getCurrentPoint();
  const std::pair shown(point.getId(), point.getStarCount());
  _bottom->refreshView();
  setText("txt_lock", point.checkChallenge().tip);
  if (std::exchange(_shown, shown) != shown || reStart) {
    _strip->show(point);
    showBoss(point);
    showOutput();
  }
  if (!reStart) return;
  if (!_areFriendsAtWork) _skirmish->restart();
  _bottom->setupClickEnvs();
  notifyWaiting(*this, "enter_adventureStage_view");
}

void AdventureStageMapWidget::pause() { _skirmish->pause(); }

// The boss is shown without the scale of its model, so that giants fit below the plate too.
void AdventureStageMapWidget::showBoss(const AdventureStagePoint& point) {
  constexpr float kBossZoom = 0.84f;
  child("boss")->removeAllChildren();
  if (!point.isAllPass()) {
    const Ref<Skeleton> boss = RoleFactory::createSkeleton(point.getHeadId());
    boss->setScale(kBossZoom);
    boss->play("stand", true);
    child("boss")->addChild(boss);
  }
  child("plate")->setVisible(!point.isAllPass());
  setText("plate.txt_name", Strings::get(point.getBoss()["Name"].text()));
  setText("plate.txt_combat", std::to_string(point.getRecommendCombat()));
  AdventureLook::showStars(*child("plate.stars"), point.getStarCount(), point.getTotalStarCount());
}

void AdventureStageMapWidget::showOutput() {
  constexpr float kAroundLines = 46, kLineHeight = 32;
  const Value output = _adventureSystem->getStage().getOutput();
  AdventureLook::fillOutput(*child("head.output.lines"), output, "Adventure_Amount");
  child("head.output.txt_none")->setVisible(output.empty());
  Node* ground = child("head.output.ground");
  ground->setContentSize(
      {ground->getWidth(), kAroundLines + kLineHeight * static_cast<float>(output.empty() ? 2 : output.size())});
}

// ---- what is bought

void AdventureStageMapWidget::callFriendsCallBack(const Value& deadBoxIds, const Value& inBoxes, const Value& besides) {
  _areFriendsAtWork = true;
  _skirmish->pause();
  _skirmish->setVisible(false);
  const Value rewards = Rewards::merge(Value(inBoxes).add(besides));
  _callShow->play({.boxIds = deadBoxIds,
                   .contents = inBoxes,
                   .onMidway = whileAlive([this] { notifyWaiting(*this, "mid_callfriends_view"); }),
                   .onEnd = whileAlive([this, rewards, told = nameOnLeaving(*this, rewards)] {
                     told();
                     endCall(rewards);
                   })});
}

void AdventureStageMapWidget::endCall(const Value& rewards) {
  _areFriendsAtWork = false;
  _skirmish->setVisible(true);
  _skirmish->restart();
  const auto reportEnd = whileAlive([this](const Value&) { notifyWaiting(*this, "end_callfriends_view"); });
  if (rewards.empty()) return void(notifyWaiting(*this, "end_callfriends_view"));
  dispatch(PopupEvent("getRewardView", Value::map({{"rewards", rewards}}), reportEnd));
}

// Guides wait for the middle and the end of the friends' show. Both are reported even though there is no show now.
void AdventureStageMapWidget::onCallRefused() {
  const auto report = [this](const char* name) {
    return act::call(whileAlive([=, this] { notifyWaiting(*this, name); }));
  };
  getView()->runAction(act::sequence(
      {act::delay(0.2f), report("mid_callfriends_view"), act::delay(0.2f), report("end_callfriends_view")}));
}

void AdventureStageMapWidget::onFastReward(const Event& event) {
  if (screen().isOnTop()) dispatch(PopupEvent("getRewardView", event.getData()));
}
