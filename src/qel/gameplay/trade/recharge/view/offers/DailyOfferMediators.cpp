#include "qel/gameplay/trade/recharge/view/offers/DailyOfferMediators.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/rows/GoalListWidget.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/recharge/offers/DailyOffers.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"

void DailyPayClaimMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Offer_Daily"));
  RechargeLook::onTap(*this, child("main.btn"), [this] { onClickButton(); });
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &DailyPayClaimMediator::refresh);
  refresh();
}

void DailyPayClaimMediator::refresh() {
  const auto* today = _activitySystem->getActivityByType<DailyFirstChargeActivity>("DAILYFIRSTCHARGE");
  if (!today) return close();
  fillRewardRow(*this, child("main.rewards"), today->getReward());
  child("main.done")->setVisible(today->getStatus() == PrivilegeRewardStatus::kHasGot);
  child("main.btn")->setVisible(today->getStatus() != PrivilegeRewardStatus::kHasGot);
  child<Button>("main.btn")->setTitleText(Strings::get(today->hasRedPoint() ? "Recharge_Claim" : "Home_Recharge"));
}

void DailyPayClaimMediator::onClickButton() {
  const BaseActivity* today = _activitySystem->getActivityByType("DAILYFIRSTCHARGE");
  if (!today || !today->hasRedPoint()) return RechargeLook::leaveForDiamonds(*this);
  _activitySystem->requestDoActivity(
      *today, Value::map({{"doActivityType", 101}}),
      onSuccess([this](const Value& data) { RechargeLook::showRewards(*this, data["rewards"]); }));
}

void DailyPurchaseMediator::setupView(const Setup& setup) {
  BaseActivityMediator::setupView(setup);
  _packs = bindWidget<GoalListWidget>("main.packs");
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &DailyPurchaseMediator::refresh);
  refresh();
}

void DailyPurchaseMediator::refresh() {
  const auto& event = getActivity<DailyPurchaseActivity>();
  std::vector<GoalRow> rows;
  for (const std::string& id : event.getShowIds()) {
    const Value& pack = ConfigReader::requireRecordById("DailyPurchase", id);
    const std::string name =
        Strings::get(ConfigReader::getDataByNameIdAndKey("Pay", pack["Pay"].text(), "Name").text());
    auto buy = [this, id] {
      _activitySystem->requestActivityPayOff(_activity->getId(), Value::map({{"doActivityType", 101}, {"id", id}}));
    };
    GoalRow row = withExchangeButton(
        {.title = name, .picture = pack["Picture"].asText(), .rewards = RechargeLook::getContent(pack["Reward"])},
        event.getCurTimes(id), whileAlive(buy));
    if (event.getCurTimes(id) > 0) row.button = PayOffSystem::describePrice(pack["Pay"].text());
    rows.push_back(row);
  }
  _packs->refresh(rows);
}
