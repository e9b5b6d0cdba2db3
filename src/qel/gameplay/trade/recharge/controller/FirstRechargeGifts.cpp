#include "qel/gameplay/trade/recharge/controller/FirstRechargeGifts.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/trade/recharge/service/RechargeService.h"

const FirstRecharge& FirstRechargeGifts::getRecord(FirstRechargeCategory category) const {
  return _developSystem->getPlayer()->getFirstRecharge()[category == FirstRechargeCategory::kFirst ? 0 : 1];
}

FirstRechargeRewardState FirstRechargeGifts::getFirstRechargeReachState(FirstRechargeCategory category) const {
  return static_cast<FirstRechargeRewardState>(getRecord(category).reachState);
}

FirstRechargeRewardState FirstRechargeGifts::getDayState(FirstRechargeCategory category, int day) const {
  using enum FirstRechargeRewardState;
  const FirstRecharge& record = getRecord(category);
  if (record.reachRewardGet.contains(std::to_string(day))) return kHasGot;
  const bool hasCome = _developSystem->getPlayer()->getLoginDays() >= record.reachLoginDays + day - 1;
  return getFirstRechargeReachState(category) != kCannot && hasCome ? kCanGet : kCannot;
}

bool FirstRechargeGifts::hasGift(FirstRechargeCategory category) const {
  const size_t days =
      ConfigReader::getDataByNameIdAndKey("FirstRecharge", static_cast<int>(category), "Rewards").size();
  for (int day = 1; day <= static_cast<int>(days); ++day)
    if (getDayState(category, day) == FirstRechargeRewardState::kCanGet) return true;
  return false;
}

void FirstRechargeGifts::requestGift(FirstRechargeCategory category, int day, Callback<void(const Value&)> callback) {
  _service->requestFirstRechargeReward(Value::map({{"category", category}, {"day", day}}),
                                       onSuccess([callback](const Value& data) { callback(data["rewards"]); }));
}
