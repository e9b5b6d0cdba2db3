/*
 * Takes over the state of an event's game from synced data, and derives from it the next play's
 * price and whether rewards are waiting or used up.
 */
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/miniGame/MiniGameRules.h"

void MiniGameActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  _gameTimes = data["gameTimes"].asInt(_gameTimes);
  _buyTimes = data["buyTimes"].asInt(_buyTimes);
  _roundBest = data["roundHighestScore"].asInt(_roundBest);
  _rewards = data["rewards"];
  _taken = data["taken"];
}

std::string MiniGameActivity::getGameDecs() const { return Strings::get(getDesc()); }

const Value& MiniGameActivity::getRules() const {
  return ConfigReader::getConfigValue(getActivityConfig()["rules"].text());
}

Value MiniGameActivity::getCost() const {
  const Value& cost = getActivityConfig()["buyTimesCost"];
  // Prices go by the number of the purchase: after two bought plays, the price of the third is
  // taken.
  return Value::map({{"id", cost["id"]}, {"amount", MiniGameRules::getPrice(cost["amount"], _buyTimes + 1)}});
}

bool MiniGameActivity::isLimitReward() const {
  // Every limit has to be reached, so one reward below its maximum gives false. Without any limits
  // the result is true.
  return std::ranges::all_of(getActivityConfig()["MaxReward"].entries(), [this](const Value::Entry& limit) {
    return _rewards[limit.key].asInt() >= limit.value.asInt();
  });
}

bool MiniGameActivity::hasRewardRedPoint() const {
  return std::ranges::any_of(getScoreRewards().entries(), [this](const Value::Entry& reward) {
    // Keys are text, so they are turned into numbers to compare. With a best of 300, the reward at
    // 300 counts and that at 400 doesn't.
    return Value(reward.key).asInt() <= _roundBest && !isScoreRewardTaken(reward.key);
  });
}
