#pragma once

#include <string>
#include <string_view>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// An event in which the player plays the plane war or the bubble game.
class MiniGameActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  // Returns {`type`: a `MiniGameType`, `point`: the level}.
  const Value& getMiniGameConfig() const { return getActivityConfig()["MiniGameConfig"]; }
  std::string getGameDecs() const;
  // Returns the keys of the rules' texts.
  const Value& getRules() const;

  // The plays that are left, and those that are free each day.
  int64_t getCurTimes() const { return _gameTimes; }
  int64_t getAllTimes() const { return getActivityConfig()["maxTimes"].asInt(); }
  // The purchases that the player has made today, and those that are allowed each day.
  int64_t getBuyTimes() const { return _buyTimes; }
  int64_t getLimitBuyTimes() const { return getActivityConfig()["buyLimit"].asInt(); }
  bool canBuyTimes() const { return getBuyTimes() < getLimitBuyTimes(); }
  // Returns the price of the next purchase, {`id`, `amount`}.
  Value getCost() const;

  // The best score in this run of the event, and what it was when the last game began.
  int64_t getHightScore() const { return _roundBest; }
  int64_t getHistoryHighestScore() const { return _bestAtBegin; }
  void noteBegin() { _bestAtBegin = _roundBest; }

  // Returns what today's games have given, as {item id: amount}.
  const Value& getRewardList() const { return _rewards; }
  bool isLimitReward() const;
  // Returns the rewards for scores, as {score: id of a row of "Reward"}.
  const Value& getScoreRewards() const { return getActivityConfig()["scoreRewards"]; }
  bool isScoreRewardTaken(std::string_view score) const { return _taken[score].isOn(); }
  bool hasRewardRedPoint() const;
  bool hasRedPoint() const override { return hasRewardRedPoint(); }

 private:
  int64_t _gameTimes = 0, _buyTimes = 0, _roundBest = 0, _bestAtBegin = 0;
  Value _rewards, _taken;
};
