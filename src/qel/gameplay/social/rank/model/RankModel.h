#pragma once

#include <vector>

#include "qel/gameplay/social/rank/model/RankConfig.h"

// The lists of the leaderboards that `RankSystem` fetches. A list is made, empty, when it is first asked for. It stays
// at its address.
class RankModel {
 public:
  RankList* getRankListByType(int rankType) { return getRankListByTypeAndSubId(rankType, {}); }
  RankList* getRankListByTypeAndSubId(int rankType, std::string_view subId);
  // Empties lists. A key is a leaderboard's number, or that number followed directly by a sub id: {kTower, "33M01P01"}.
  void cleanUpRankDataList(const std::vector<Value>& keys);

  // Returns null for a leaderboard without a configuration. Its rows are plain `BaseRankRecord`s.
  const RankConfig* findConfig(int rankType) const;
  // Gives a leaderboard rows or cells of its own. Call it before the leaderboard's list is first asked for.
  void setConfig(int rankType, const RankConfig& config) { _ownConfigs[rankType] = config; }

 private:
  std::map<std::pair<int, std::string>, RankList> _lists;
  std::map<int, RankConfig> _ownConfigs;
};
