/*
 * Reads the weekly scores and their reward ids from the config once, at construction, and then
 * serves them by position or by score. The content never changes afterwards.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"

// A weekly total score that earns a reward.
class ClubPlaneGameScore {
 public:
  ClubPlaneGameScore(int64_t amount, std::string rewardId) : _amount(amount), _rewardId(std::move(rewardId)) {}

  int64_t getAmount() const { return _amount; }
  const std::string& getRewardId() const { return _rewardId; }

 private:
  int64_t _amount;
  std::string _rewardId;
};

class ClubPlaneGameScoreList {
 public:
  ClubPlaneGameScoreList() {
    // The keys are texts. Going through a map with number keys sorts them by value: 200 comes
    // before 1000, although "1000" is the smaller text.
    for (const auto& [score, rewardId] : ConfigReader::getConfigValue("Club_PlaneWeekLyReward").entries())
      _map.emplace(Value(score).asInt(), ClubPlaneGameScore(Value(score).asInt(), rewardId.asText()));
    for (const auto& [score, row] : _map) _list.push_back(row);
  }

  // Returns the scores, the lowest first.
  const std::vector<ClubPlaneGameScore>& getList() const { return _list; }
  const std::map<int64_t, ClubPlaneGameScore>& getMap() const { return _map; }
  // Returns null if there is no such score. `index` counts from 1.
  const ClubPlaneGameScore* getDataByIndex(size_t index) const {
    // With three scores, 3 gives `_list[2]`, while 0 and 4 give null.
    return index >= 1 && index <= _list.size() ? &_list[index - 1] : nullptr;
  }
  const ClubPlaneGameScore* getDataByScore(int64_t score) const {
    // The pointer refers into `_map`, so it is valid only as long as this object.
    return _map.contains(score) ? &_map.at(score) : nullptr;
  }

 private:
  std::vector<ClubPlaneGameScore> _list;
  std::map<int64_t, ClubPlaneGameScore> _map;
};
