#include "qel/gameplay/trade/recharge/controller/RechargeAndVipSystem.h"

#include <algorithm>

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/recharge/controller/Membership.h"
#include "qel/gameplay/trade/recharge/controller/MonthCards.h"
#include "qel/gameplay/trade/recharge/controller/RechargeOffers.h"
#include "qel/gameplay/trade/recharge/service/RechargeService.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

void RechargeAndVipSystem::requestBuyDiamonds(const std::string& packId) {
  if (!_payOff->canPayOff()) return;
  _service->requestDiamonds(Value::map({{"id", packId}}), _payOff->thenPayAndTell(EVT_DIAMOND_RECHARGE_SUCC));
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

bool RechargeAndVipSystem::hasGift() const {
  return hasVipRedPoint() || _monthCards->hasRedPoint() || _membership->hasGift() || _offers->hasRedPoint();
}

bool RechargeAndVipSystem::hasRedPoint() { return hasGift(); }

// Hides the entrance if a switch closes recharge.
void RechargeAndVipSystem::describeEntry(std::string_view, EntryState& state) {
  state.isShown = state.isShown && !GameConfigs::isOn("closeRechargeAndVip");
}

// Today's gifts come with the server's changes of the player's data, so only the red points are left to update.
void RechargeAndVipSystem::doReset(std::string_view, const Value&, const Value&) {
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void RechargeAndVipSystem::syncDiff(std::string_view, const Value& data) {
  for (const auto& [id, isBought] : data["packs"].entries()) _boughtPacks.insert(id);
  for (const auto& [level, isTaken] : data["vipFree"].entries()) _takenFreeGifts.insert(Value(level).asInt32());
  for (const auto& [level, isBought] : data["vipBought"].entries()) _boughtGifts.insert(Value(level).asInt32());
  _monthCards->synchronize(data["monthCards"]);
  _membership->synchronize(data);
  _offers->synchronize(data);
  dispatch(Event(EVT_REDPOINT_REFRESH));
}
