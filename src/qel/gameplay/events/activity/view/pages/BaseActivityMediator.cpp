#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

#include "engine/nodes/Text.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/view/ActivityMediator.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityLines.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityPoster.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

void BaseActivityMediator::setupView(const Setup& setup) {
  _activity = setup.activity;
  _hub = setup.mediator;
  setupViewAdjustShow();
}

void BaseActivityMediator::setupViewAdjustShow() { _hub->setupViewAdjustShow(child("main")); }
void BaseActivityMediator::close() { _hub->dismiss(); }

void BaseActivityMediator::showRewardView(const Value& rewards) {
  if (!rewards.empty()) getInjector()->getInstance<DevelopSystem>()->showRewards(rewards);
}

float BaseActivityMediator::fillHead(Node* head) {
  fillActivityPoster(head, *_activity);
  head->setText("top.txt_name", _activity->getTabName());
  bindWidget<ActivityTimeWidget>(head->child("top.time"))
      ->setTime({.startTime = _activity->getStartTime(),
                 .endTime = _activity->getEndTime(),
                 .title = Strings::get("ActivityCommon_UI03")});
  bindWidget<ActivityCountdownWidget>(head->child("top.countdown"))
      ->setTime({.activityId = _activity->getId(), .title = Strings::get("Activity_TimeLeft")});
  auto* desc = bindWidget<ActivityDescWidget>(head->child("top.desc"));
  desc->setDesc({.desc = Strings::get(_activity->getDesc()),
                 .isReset = _activity->getDailyReset(),
                 .title = Strings::get("ActivityCommon_UI05")});
  return desc->getDescText()->getHeight();
}

void BaseActivityMediator::resizeHead(Node* head, float height) {
  head->setContentSize({head->getWidth(), height});
  head->child("backdrop")->setContentSize(head->getContentSize());
  head->child("top")->setPosition(0, height);
}
