#include "qel/gameplay/events/activity/rewards/daily/NewPlayActivity.h"

#include "qel/base/server/GameServerAgent.h"
#include "qel/rules/ActivityRules.h"
#include "qel/rules/RewardEventRules.h"

namespace {

constexpr int64_t kJarDayMs = ActivityRules::kDaySeconds * 1000;

}  // namespace

void NewPlayActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  _expectAmount = data["expectAmount"].asInt(_expectAmount);
  if (data.has("obtainedNumDays")) _obtainedNumDays = data["obtainedNumDays"];
  _isAreadyExpectDay = data["isAreadyExpectDay"].asFlag(_isAreadyExpectDay);
}

bool NewPlayActivity::isCanReceiveTime() const {
  return getEndTime() - getActivityConfig()["showTimeLength"].asInt() * kJarDayMs < GameServerAgent::remoteTimeMillis();
}

NewPlayActivity::DaysLeft NewPlayActivity::getCountdown() const {
  const int64_t leftMs = getEndTime() - GameServerAgent::remoteTimeMillis();
  return {leftMs / kJarDayMs, static_cast<double>(leftMs % kJarDayMs) / kJarDayMs};
}

NewPlayActivity::Tier NewPlayActivity::getCanReceiveId() const {
  const Value& tier = RewardEventRules::findWishTier(getTiers(), _expectAmount);
  return {tier["Rank"][0].asInt(), tier["Reward"].asText()};
}
