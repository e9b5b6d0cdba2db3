#include "qel/gameplay/trade/recharge/offers/TimeLimitGift.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"

void TimeLimitGift::synchronizeModel(const Value& data, std::string_view id) {
  if (!data) return;
  if (data["activityId"].isText()) id = data["activityId"].text();
  if (!id.empty()) _id = id;
  updateModel(data);
  _buyTimesLimit = getActivityConfig()["times"].asInt(1);
}

void TimeLimitGift::updateModel(const Value& data) {
  for (const auto& [rowId, count] : data["buyTimes"].entries()) _buyTimes[rowId] = count.asInt();
  _openTs = data["timeStamp"]["openTs"].asInt(_openTs);
  _finishTs = data["timeStamp"]["finishTs"].asInt(_finishTs);
}

void TimeLimitGift::updateBeginAndEndTime(std::optional<int64_t> beginTime, std::optional<int64_t> endTime) {
  if (beginTime && _openTs != 0) _openTs = std::max(_openTs, *beginTime);
  if (endTime && _finishTs != 0) _finishTs = std::min(_finishTs, *endTime);
}

const Value& TimeLimitGift::getActivityConfig() const { return ActivitySystem::getActivityConfigByRealId(_id); }

const Value& TimeLimitGift::getTimePurchaseConfig() const {
  return ConfigReader::getRecordById("TimePurchase", getActivityConfig()["ActivityConfig"]["id"].text());
}

const Value& TimeLimitGift::getReward() const {
  return ConfigReader::getRecordById("Reward", getTimePurchaseConfig()["Reward"].text());
}

std::string_view TimeLimitGift::getGiftName() const {
  return ConfigReader::getDataByNameIdAndKey("Pay", getTimePurchaseConfig()["Pay"].text(), "Name").text();
}

int64_t TimeLimitGift::getSoldTime() const {
  const auto found = _buyTimes.find(getTimePurchaseConfig()["Id"].text());
  return found == _buyTimes.end() ? 0 : found->second;
}

bool TimeLimitGift::isTimeOver() const { return GameServerAgent::remoteTimeMillis() >= _finishTs; }

// The server sends all gifts at once, so they are made anew.
void TimePurchaseActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  if (!data.has("gifts")) return;
  _gifts.clear();
  for (const auto& [id, told] : data["gifts"].entries()) {
    const Ref<TimeLimitGift> gift = make<TimeLimitGift>();
    gift->synchronizeModel(told, id);
    gift->updateBeginAndEndTime(getStartTime(), getEndTime());
    if (gift->getReward() && !gift->getGiftName().empty()) _gifts.push_back(gift);
  }
}

Ref<TimeLimitGift> TimePurchaseActivity::getTimeOverGift() const {
  const auto over = std::ranges::find_if(_gifts, &TimeLimitGift::isTimeOver);
  return over == _gifts.end() ? nullptr : *over;
}

bool TimePurchaseActivity::getSoldOutSta() const {
  return std::ranges::all_of(_gifts, [](const auto& gift) { return gift->getSoldOutSta(); });
}
