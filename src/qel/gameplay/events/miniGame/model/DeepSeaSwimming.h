#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

// The deep-sea event, with the player's plays and scores.
class DeepSeaSwimming : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;

  void synchronize(const Value& data) override {
    if (!data) return;
    BaseActivity::synchronize(data);
    _gameTimes = data["gameTimes"].asInt(_gameTimes);
    _buyTimes = data["buyTimes"].asInt(_buyTimes);
    _dailyHighestScore = data["dailyHighestScore"].asInt(_dailyHighestScore);
    _historyHighestScore = data["historyHighestScore"].asInt(_historyHighestScore);
    _seed = data["seed"].asInt(_seed);
  }

  // Returns the event's settings: {`maxTimes`, `buyLimit`, `buyTimesCost`: {`id`, `amount`: the prices}}.
  const Value& getActConfig() const { return _config["ActivityConfig"]; }
  // Returns the row of "Activity" on whose leaderboard the dives count.
  const Value& getRankConfig() const {
    return ConfigReader::getRecordById("Activity", getActConfig()["Activity"].asText());
  }

  // The plays that are left, and those bought today.
  int64_t getGameTimes() const { return _gameTimes; }
  int64_t getBuyTimes() const { return _buyTimes; }
  int64_t getDailyHighestScore() const { return _dailyHighestScore; }
  int64_t getHistoryHighestScore() const { return _historyHighestScore; }
  // Returns the seed of the dive that was begun last.
  uint64_t getSeed() const { return static_cast<uint64_t>(_seed); }
  int64_t getLeftTimeSec() const { return getGiftEndTime() - GameServerAgent::remoteTimestamp(); }

 private:
  int64_t _gameTimes = 0, _buyTimes = 0, _dailyHighestScore = 0, _historyHighestScore = 0, _seed = 0;
};
