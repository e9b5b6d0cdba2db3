#pragma once

#include <map>
#include <string>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/campaign/stage/model/StageRewards.h"

// Counts how often a hidden surprise was taken, today and in all, and knows the limits.
class SurpriseTimesPoint {
 public:
  explicit SurpriseTimesPoint(Value config) : _config(std::move(config)) {}
  void sync(const Value& data) {
    _todayTimes = data["dailyCount"].asInt32(_todayTimes);
    _curTimes = data["totalCount"].asInt32(_curTimes);
  }

  int getCurTimes() const { return _curTimes; }
  int getMaxTimes() const { return _config["MaxTimes"].asInt32(); }
  int getTodayTimes() const { return _todayTimes; }
  int getDailyLimit() const { return _config["DailyMax"].asInt32(); }
  Value getSurpriseGift() const { return StageRewards::getContent(_config["reward"])[0]; }

 private:
  Value _config;
  int _curTimes = 0, _todayTimes = 0;
};

// The counters of all hidden surprises, which are those of the constant "ContinueDiamondsNew".
class SurprisePoint {
 public:
  SurprisePoint() {
    for (const auto& [id, config] : ConfigReader::getConfigValue("ContinueDiamondsNew").entries())
      _map.emplace(id, config);
  }
  // Applies a change: surprise id to {`dailyCount`, `totalCount`}.
  void sync(const Value& data) {
    for (auto& [id, counter] : _map) counter.sync(data[id]);
  }
  // Returns null if there is no such surprise.
  const SurpriseTimesPoint* getSurprisePointById(const std::string& id) const {
    const auto found = _map.find(id);
    return found == _map.end() ? nullptr : &found->second;
  }

 private:
  std::map<std::string, SurpriseTimesPoint> _map;
};
