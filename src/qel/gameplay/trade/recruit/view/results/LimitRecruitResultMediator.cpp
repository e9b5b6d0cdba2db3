#include "qel/gameplay/trade/recruit/view/results/LimitRecruitResultMediator.h"

#include "qel/assets/PlayerFacts.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/recruit/events/PrizeRecruitActivity.h"
#include "qel/gameplay/trade/recruit/view/prize/PrizeLimitRecruitMediator.h"
#include "qel/gameplay/trade/recruit/view/results/DrawnCardsWidget.h"

void LimitRecruitResultMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _activityId = data["activityId"].asText();
  _drawId = data["drawId"].asText();
  _cards = bindWidget<DrawnCardsWidget>("main", {.rewards = data["rewards"],
                                                 .isInPopup = true,
                                                 .onOk = [this] { close(); },
                                                 .onAgain = bind(&LimitRecruitResultMediator::onClickAgain)});
  _isLast = data["invalid"].isOn();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &LimitRecruitResultMediator::offerAgain);
  offerAgain();
}

void LimitRecruitResultMediator::offerAgain() {
  const auto* activity = _activitySystem->getActivityById<PrizeRecruitActivity>(_activityId);
  if (!activity || _isLast) return _cards->stopOffering();
  _cards->offerAgain(*activity->getRecruitPoolById(_drawId), activity->getRecruitRealCostIdAndCount(_drawId).toCosts());
}

void LimitRecruitResultMediator::onClickBack() { _cards->goOn(); }

void LimitRecruitResultMediator::onClickAgain() {
  auto* activity = _activitySystem->getActivityById<PrizeRecruitActivity>(_activityId);
  activity ? requestPrizeDraw(*this, *activity, _drawId, [this] { close(); }) : close();
}
