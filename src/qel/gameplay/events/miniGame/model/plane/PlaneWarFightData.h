#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/miniGame/MiniGameRules.h"

// The score and the rewards of one run.
class PlaneWarFightData {
 public:
  void addScore(int64_t points) { _score += points; }
  void addEnemy(const std::string& id) { _enemies.add(id); }
  // Adds a row of "Reward" and the first item in it.
  void addReward(const std::string& rewardId, const Value& item) {
    _rewardIds.add(rewardId);
    MiniGameRules::addAmount(_amounts, item);
  }

  int64_t getScore() const { return _score; }
  const Value& getEnemyList() const { return _enemies; }
  const Value& getRewardIds() const { return _rewardIds; }
  // Returns the rewards as {item id: amount}.
  const Value& getRewardList() const { return _amounts; }

 private:
  int64_t _score = 0;
  Value _enemies = Value::list(), _rewardIds = Value::list(), _amounts = Value::map();
};
