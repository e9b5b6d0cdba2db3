#include "qel/gameplay/campaign/stage/view/map/RechargePrompts.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/trade/recharge/controller/FirstRechargeGifts.h"
#include "qel/gameplay/trade/recharge/controller/Membership.h"
#include "qel/gameplay/trade/recharge/controller/MonthCards.h"
#include "qel/gameplay/trade/recharge/offers/DailyOffers.h"
#include "qel/gameplay/trade/recharge/offers/FundActivity.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/launch/login/model/ServerInfo.h"
#include "qel/utils/GuideState.h"
#include "vosk/Injector.h"

void RechargePrompts::checkRechargePop(const Value& data) {
  if (isGuiding(*this)) return;
  if (!promptAt(_stageSystem->getCurPassPoint(getType())) && _systemKeeper->isUnlock("Elite_Stage"))
    promptAt(_stageSystem->getCurPassPoint(StageType::kElite));
  if (const Value& charge = data["firstChargeInfo"])
    popUp("FirstRechargeView", Value::map({{"tabType", charge["tabType"]}}));
}

bool RechargePrompts::promptAt(const BaseStagePoint* point) {
  using Prompt = std::pair<std::string_view, void (RechargePrompts::*)()>;
  static constexpr Prompt kPrompts[] = {
      {"FIRSTCHARGE", &RechargePrompts::offerFirstCharge},
      {"FIRSTCHARGE100", &RechargePrompts::offerHundred},
      {"DAILYFIRSTCHARGE", &RechargePrompts::offerDailyCharge},
      {"MONTHCARD", &RechargePrompts::offerMonthCard},
      {"DAILYPURCHASE", &RechargePrompts::offerDailyPurchase},
      {"MEMBER", &RechargePrompts::offerMembership},
      {"GROWFUND", &RechargePrompts::offerFund},
      {"BATTLEVALUERANK", &RechargePrompts::offerCombatRace},
      {"LOGINREWARD", &RechargePrompts::offerLoginReward},
  };
  if (!point) return false;
  const std::string takenKey = "stage_recharge_" + point->getId();
  const auto prompt = std::ranges::find(kPrompts, ConfigReader::getConfigValue("StagePunchFace")[point->getId()].text(),
                                        &Prompt::first);
  if (prompt == std::end(kPrompts) || _customData->getValue(PrefixType::kGlobal, takenKey).isOn()) return false;
  (this->*prompt->second)();
  _customData->setValue(PrefixType::kGlobal, takenKey, true, true);
  return true;
}

void RechargePrompts::popUp(std::string_view view, const Value& data) {
  constexpr float kMaskOpacity = 204;
  dispatch(PopupEvent(view, data, {}, kMaskOpacity));
}

void RechargePrompts::push(std::string_view view, std::string_view key, const Value& value) {
  dispatch(ViewEvent(EVT_PUSH_VIEW, view, {}, Value::map().set(key, value)));
}

bool RechargePrompts::offersFirstRecharge() const {
  return !GameConfigs::isOn("closeRechargeAndVip") && _systemKeeper->isUnlock("FirstCharge");
}

bool RechargePrompts::hasRecharged() const {
  return _firstGifts->getFirstRechargeReachState(FirstRechargeCategory::kFirst) != FirstRechargeRewardState::kCannot;
}

void RechargePrompts::offerFirstCharge() {
  if (offersFirstRecharge() && !hasRecharged()) popUp("FirstRechargeView");
}

void RechargePrompts::offerHundred() {
  if (offersFirstRecharge() && hasRecharged() &&
      _firstGifts->getFirstRechargeReachState(FirstRechargeCategory::kOneHundred) == FirstRechargeRewardState::kCannot)
    popUp("FirstRechargeView", Value::map({{"tabType", FirstRechargeCategory::kOneHundred}}));
}

void RechargePrompts::offerDailyCharge() {
  const BaseActivity* daily = _activities->getActivityByType("DAILYFIRSTCHARGE");
  if (offersFirstRecharge() && hasRecharged() && daily && _activities->isActivityOpen(daily->getId()) &&
      !_activities->isActivityOver(daily->getId()))
    popUp("DailyPayClaimView");
}

void RechargePrompts::offerMonthCard() {
  if (!_monthCards->isAnyRunning() && _systemKeeper->isUnlock("Charge_System"))
    push("rechargeMainView", "tabType", "rechargeMC");
}

// The offer is made only if there is a pack of which the player has bought none today.
void RechargePrompts::offerDailyPurchase() {
  const auto* packs = _activities->getActivityByType<DailyPurchaseActivity>("DAILYPURCHASE");
  if (packs && std::ranges::any_of(packs->getShowIds(), [packs](const std::string& id) {
        return packs->getCurTimes(id) == packs->getMaxTimes(id);
      }))
    push("ActivityView", "id", packs->getId());
}

void RechargePrompts::offerMembership() {
  if (!_membership->getMember().getIsMember() && _systemKeeper->isUnlock("Charge_System"))
    push("rechargeMainView", "tabType", "rechargeMember");
}

void RechargePrompts::offerFund() {
  const auto* fund = _activities->getActivityByType<FundActivity>("FUND");
  if (fund && !fund->getIsPurchased()) push("ActivityView", "id", fund->getId());
}

void RechargePrompts::offerCombatRace() {
  const BaseActivity* race = _activities->getActivityByType("BATTLEVALUE");
  if (!race) return;
  _activities->requestActicityById(
      race->getId(), onSuccess([this, id = std::string(race->getId())] { push("BattleValueView", "activityId", id); }));
}

// The offer is made only to players who had never been on this server before they logged in.
void RechargePrompts::offerLoginReward() {
  const ServerInfo* server = getInjector()->getInstance<LoginSystem>()->getCurServer();
  if (server && server->getLoginDays() == 0 && !GameConfigs::isOn("closeVelloch"))
    dispatch(PopupEvent("VellochShowUpView"));
}
