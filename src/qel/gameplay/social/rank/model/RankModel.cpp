/*
 * Finds or makes the list of a leaderboard and picks its configuration, with those from
 * `setConfig` ahead of the fixed table.
 */
#include "qel/gameplay/social/rank/model/RankModel.h"

RankList* RankModel::getRankListByTypeAndSubId(int rankType, std::string_view subId) {
  const RankConfig* config = findConfig(rankType);
  const MakeRankRecord makeRecord = config ? config->RankRecordClass : makeRankRecord<BaseRankRecord>;
  // An existing list is returned untouched, so `makeRecord` counts only at the first request for
  // this pair of type and sub id.
  return &_lists.try_emplace({rankType, std::string(subId)}, makeRecord).first->second;
}

void RankModel::cleanUpRankDataList(const std::vector<Value>& keys) {
  for (const Value& key : keys)
    for (auto& [id, list] : _lists)
      if (std::to_string(id.first) + id.second == key.asText()) list.cleanUp();
}

const RankConfig* RankModel::findConfig(int rankType) const {
  for (const auto* configs : {&_ownConfigs, &kRankConfig})
    if (const auto found = configs->find(rankType); found != configs->end()) return &found->second;
  return nullptr;
}
