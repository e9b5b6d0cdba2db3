#include "qel/gameplay/trade/recharge/controller/RechargeAndVipSystem.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/trade/recharge/payment/PayOffSystem.h"
#include "qel/gameplay/trade/recharge/service/RechargeService.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

ResponseCallback RechargeAndVipSystem::payAndTell(EventType event) {
  return _payOff->thenPay(whileAlive([this, event](const Value& rewards) {
    _payOff->showDelivered(rewards);
    dispatch(Event(event));
  }));
}

void RechargeAndVipSystem::requestBuyDiamonds(const std::string& packId) {
  if (!_payOff->canPayOff()) return;
  _service->requestDiamonds(Value::map({{"id", packId}}), payAndTell(EVT_DIAMOND_RECHARGE_SUCC));
}

int RechargeAndVipSystem::getMaxVipLevel() { return ConfigReader::getConfigValue("Player_MaxVIPLevel").asInt32(); }

int64_t RechargeAndVipSystem::getVipNeedDiamond(int level) {
  return ConfigReader::getDataByNameIdAndKey("Vip", level, "NeedDiamond").asInt();
}

int RechargeAndVipSystem::getVipLevel() const { return _developSystem->getPlayer()->getVipLevel(); }
int64_t RechargeAndVipSystem::getRechargeDiamond() const { return _developSystem->getPlayer()->getVipExp(); }

bool RechargeAndVipSystem::hasFreeGiftBetween(int first, int last) const {
  for (int level = first; level <= std::min(last, getVipLevel()); ++level)
    if (!getVipFreeRewardInfo(level)) return true;
  return false;
}

void RechargeAndVipSystem::requestFreeVipReward(int level, RewardsCallback callback) {
  _service->requestFreeVipReward(Value::map({{"level", level}}),
                                 onSuccess([callback](const Value& data) { callback(data["rewards"]); }));
}

void RechargeAndVipSystem::requestBuyVipReward(int level, RewardsCallback callback) {
  _service->requestBuyVipReward(Value::map({{"level", level}}),
                                onSuccess([callback](const Value& data) { callback(data["rewards"]); }));
}

MonthCard RechargeAndVipSystem::getMonthCard(std::string_view id) const {
  const auto found = _model.monthCards.find(id);
  return found == _model.monthCards.end() ? MonthCard() : found->second;
}

bool RechargeAndVipSystem::hasNoEffectiveMC() const {
  return std::ranges::none_of(_model.monthCards, [](const auto& card) { return card.second.isRunning(); });
}

bool RechargeAndVipSystem::hasMonthCardRedPoint() const {
  return std::ranges::any_of(_model.monthCards, [](const auto& card) { return card.second.canClaim(); });
}

std::optional<PlayerFacts::Privilege> RechargeAndVipSystem::getPrivilegeById(std::string_view id) const {
  if (!_model.monthCards.contains(id)) return {};
  return PlayerFacts::Privilege{getMonthCard(id).endTimeMs, true};
}

void RechargeAndVipSystem::requestBuyMonthCard(const std::string& id) {
  if (_payOff->canPayOff()) _service->requestMonthCard(Value::map({{"id", id}}), payAndTell(EVT_BUY_MONTHCARD_SUCC));
}

void RechargeAndVipSystem::requestMonthCardReward(const std::string& id) {
  _service->requestMonthCardReward(
      Value::map({{"id", id}}), onSuccess([this](const Value& data) { _developSystem->showRewards(data["rewards"]); }));
}

std::string RechargeAndVipSystem::getMemberSeenKey() const {
  return _developSystem->getPlayer()->getRid() + "memberSeenTime";
}

bool RechargeAndVipSystem::hasMemberRedPoint() const {
  if (getMember()->getIsMember()) return getMember()->getRewardStatus() == PrivilegeRewardStatus::kCanGet;
  return !TimeUtil::isSameDay(UserDefaults::getInt(getMemberSeenKey()), GameServerAgent::remoteTimestamp(), kGameDay);
}

void RechargeAndVipSystem::setMemberDailyRedPoint() {
  UserDefaults::setInt(getMemberSeenKey(), GameServerAgent::remoteTimestamp());
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void RechargeAndVipSystem::requestPurchaseMember(const std::string& type, const std::string& configId) {
  if (!_payOff->canPayOff()) return;
  _service->requestMembership(
      Value::map({{"type", type}, {"configId", configId}}),
      payAndTell(type == getMember()->getType() ? EVT_PURCHASE_MEMBER_SUCC : EVT_BUY_MONTHCARD_SUCC));
}

void RechargeAndVipSystem::requestGetPrivilegeReward(const std::string& type) {
  _service->requestMemberReward(Value::map({{"type", type}}), onSuccess([this](const Value& data) {
                                  dispatch(Event(EVT_MEMBER_GETREWARD_SUCC, Value::map({{"data", data["rewards"]}})));
                                }));
}

const FirstRecharge& RechargeAndVipSystem::getFirstRecharge(FirstRechargeCategory category) const {
  return _developSystem->getPlayer()->getFirstRecharge()[category == FirstRechargeCategory::kFirst ? 0 : 1];
}

FirstRechargeRewardState RechargeAndVipSystem::getFirstRechargeReachState(FirstRechargeCategory category) const {
  return static_cast<FirstRechargeRewardState>(getFirstRecharge(category).reachState);
}

FirstRechargeRewardState RechargeAndVipSystem::getFirstRechargeDayState(FirstRechargeCategory category, int day) const {
  using enum FirstRechargeRewardState;
  const FirstRecharge& offer = getFirstRecharge(category);
  if (offer.reachRewardGet.contains(std::to_string(day))) return kHasGot;
  const bool hasCome = _developSystem->getPlayer()->getLoginDays() >= offer.reachLoginDays + day - 1;
  return getFirstRechargeReachState(category) != kCannot && hasCome ? kCanGet : kCannot;
}

bool RechargeAndVipSystem::hasFirstRechargeGift(FirstRechargeCategory category) const {
  const size_t days =
      ConfigReader::getDataByNameIdAndKey("FirstRecharge", static_cast<int>(category), "Rewards").size();
  for (int day = 1; day <= static_cast<int>(days); ++day)
    if (getFirstRechargeDayState(category, day) == FirstRechargeRewardState::kCanGet) return true;
  return false;
}

void RechargeAndVipSystem::requestFirstRechargeReward(FirstRechargeCategory category, int day,
                                                      RewardsCallback callback) {
  _service->requestFirstRechargeReward(Value::map({{"category", category}, {"day", day}}),
                                       onSuccess([callback](const Value& data) { callback(data["rewards"]); }));
}

void RechargeAndVipSystem::requestGuideSeen(const std::string& id, Callback<void()> callback) {
  _service->requestGuideSeen(Value::map({{"id", id}}), onSuccess(callback));
}

bool RechargeAndVipSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (!_payOff->isOpen()) {
    const auto unlock = getInjector()->getInstance<SystemKeeper>()->isUnlock(PaymentRules::kFeature);
    dispatch(ShowTipEvent(unlock ? Strings::find(GS_NOT_OPEN) : unlock.tip));
    return false;
  }
  if (gotoView)
    gotoView(data);
  else
    dispatch(ViewEvent(EVT_PUSH_VIEW, "rechargeMainView", {}, data));
  return true;
}

bool RechargeAndVipSystem::hasRedPoint() {
  return hasVipRedPoint() || hasMonthCardRedPoint() || hasMemberRedPoint() || hasOfferRedPoint();
}

void RechargeAndVipSystem::describeEntry(std::string_view, EntryState& state) {
  const bool hasMemberGift = getMember()->getIsMember() && hasMemberRedPoint();
  state.hasRedPoint = hasVipRedPoint() || hasMonthCardRedPoint() || hasMemberGift || hasOfferRedPoint();
  state.isShown = state.isShown && !GameConfigs::isOn("closeRechargeAndVip");
}

// The day's gifts come with the player's changes.
void RechargeAndVipSystem::doReset(std::string_view, const Value&, const Value&) {
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void RechargeAndVipSystem::syncDiff(std::string_view, const Value& data) {
  _model.synchronize(data);
  dispatch(Event(EVT_REDPOINT_REFRESH));
}
