#pragma once

#include <vector>

#include "qel/gameplay/social/rank/model/RankConfig.h"

// The lists of all leaderboards. Each exists, empty, before its first page, and stays where it is.
class RankModel {
 public:
  RankList* getRankListByType(int rankType) { return getRankListByTypeAndSubId(rankType, {}); }
  RankList* getRankListByTypeAndSubId(int rankType, std::string_view subId);
  // A key is a leaderboard's number, or that number followed directly by a sub id: {kTower, "33M01P01"}.
  void cleanUpRankDataList(const std::vector<Value>& keys);

  // Null for a leaderboard whose feature keeps its own list.
  const RankConfig* findConfig(int rankType) const;
  // For a mode's own rows or cells, before its first list is asked for.
  void setConfig(int rankType, const RankConfig& config) { _ownConfigs[rankType] = config; }

 private:
  std::map<std::pair<int, std::string>, RankList> _lists;
  std::map<int, RankConfig> _ownConfigs;
};
