#pragma once

#include <string>
#include <string_view>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// A round of the plane war or the bubble game as an event.
class MiniGameActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  // {`type`, `point`}
  const Value& getMiniGameConfig() const { return getActivityConfig()["MiniGameConfig"]; }
  std::string getGameDecs() const;
  // Keys of texts.
  const Value& getRules() const;

  // Left, and free each day.
  int64_t getCurTimes() const { return _gameTimes; }
  int64_t getAllTimes() const { return getActivityConfig()["maxTimes"].asInt(); }
  // Purchases made, and allowed.
  int64_t getBuyTimes() const { return _buyTimes; }
  int64_t getLimitBuyTimes() const { return getActivityConfig()["buyLimit"].asInt(); }
  bool canBuyTimes() const { return getBuyTimes() < getLimitBuyTimes(); }
  // Of the next purchase: {`id`, `amount`}.
  Value getCost() const;

  // The round's best, and that as it stood at the last begin.
  int64_t getHightScore() const { return _roundBest; }
  int64_t getHistoryHighestScore() const { return _bestAtBegin; }
  void noteBegin() { _bestAtBegin = _roundBest; }

  // What today's runs have given: item id to amount.
  const Value& getRewardList() const { return _rewards; }
  bool isLimitReward() const;
  // Score, as a text, to a row of "Reward".
  const Value& getScoreRewards() const { return getActivityConfig()["scoreRewards"]; }
  bool isScoreRewardTaken(std::string_view score) const { return _taken[score].isOn(); }
  bool hasRewardRedPoint() const;
  bool hasRedPoint() const override { return hasRewardRedPoint(); }

 private:
  int64_t _gameTimes = 0, _buyTimes = 0, _roundBest = 0, _bestAtBegin = 0;
  Value _rewards, _taken;
};
