#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

// A round of the deep-sea event.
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

  // {`maxTimes`, `buyLimit`, `buyTimesCost`: {`id`, `amount`: the prices}}
  const Value& getActConfig() const { return _config["ActivityConfig"]; }
  // The row of "Activity" whose board it plays for.
  const Value& getRankConfig() const {
    return ConfigReader::getRecordById("Activity", getActConfig()["Activity"].asText());
  }

  // Plays left, and plays bought today.
  int64_t getGameTimes() const { return _gameTimes; }
  int64_t getBuyTimes() const { return _buyTimes; }
  int64_t getDailyHighestScore() const { return _dailyHighestScore; }
  int64_t getHistoryHighestScore() const { return _historyHighestScore; }
  // Of the dive begun last.
  uint64_t getSeed() const { return static_cast<uint64_t>(_seed); }
  int64_t getLeftTimeSec() const { return getGiftEndTime() - GameServerAgent::remoteTimestamp(); }

 private:
  int64_t _gameTimes = 0, _buyTimes = 0, _dailyHighestScore = 0, _historyHighestScore = 0, _seed = 0;
};
