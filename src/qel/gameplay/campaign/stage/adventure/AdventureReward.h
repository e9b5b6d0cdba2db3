#pragma once

#include <algorithm>
#include <string>

#include "qel/rules/stage/AdventureRules.h"

// What the adventure's box holds of one item, as the server last sent it. Times are server time in seconds.
class AdventureReward {
 public:
  // Sets the fields that `data` has, and keeps the others.
  void sync(const Value& data) {
    if (data["itemId"]) _id = data["itemId"].asText();
    _amount = data["amountlong"].asNumber(_amount);
    _lastUpdateTime = data["lastUpdatePassTs"].asInt(_lastUpdateTime);
    _endUpdateTime = data["endTime"].asInt(_endUpdateTime);
    _maxAmount = data["maxAmountlong"].asNumber(_maxAmount);
    _output = data["saAdAmount"].asNumber(_output);
    _buffStartTime = data["startTime"].asInt(_buffStartTime);
    _onLineTime = data["onLineTime"].asInt(_onLineTime);
    _onLineBuff = data["onLineBuff"].asNumber(_onLineBuff);
    _onlastUpdateTs = data["onlastUpdateTs"].asInt(_onlastUpdateTs);
  }

  const std::string& getId() const { return _id; }
  // Returns the amount at `getLastUpdateTime`.
  double getAmount() const { return _amount; }
  int64_t getLastUpdateTime() const { return _lastUpdateTime; }
  // Returns the amount in a full box, which is reached at `getEndUpdateTime`.
  double getMaxAmount() const { return _maxAmount; }
  int64_t getEndUpdateTime() const { return _endUpdateTime; }
  // Returns the amount that an hour adds.
  double getOutput() const { return _output; }
  // The next four are for servers that pay a bonus while the player is online. The sample server doesn't.
  int64_t getBuffStartTime() const { return _buffStartTime; }
  int64_t getOnLineTime() const { return _onLineTime; }
  double getOnLineBuff() const { return _onLineBuff; }
  int64_t getOnlastUpdateTs() const { return _onlastUpdateTs; }

  int64_t getAmountAt(int64_t now) const {
    return AdventureRules::getWhole(
        std::min(_maxAmount, _amount + AdventureRules::produce(_output, _lastUpdateTime, now)));
  }

 private:
  std::string _id;
  double _amount = 0, _maxAmount = 0, _output = 0, _onLineBuff = 0;
  int64_t _lastUpdateTime = 0, _endUpdateTime = 0, _buffStartTime = 0, _onLineTime = 0, _onlastUpdateTs = 0;
};
