/*
 * Merges leaderboard pages into a map keyed by rank, so that pages may come in any order, and
 * counts the rows known without a gap.
 */
#include "qel/gameplay/challenges/stagePractice/model/StagePracticeRankList.h"

void StagePracticeRankRecord::synchronize(const Value& data) {
  if (data["nickname"]) _playerName = data["nickname"].asText();
  if (data["avatar"]) _headImg = data["avatar"].asText();
  _level = data["level"].asInt(_level);
  _time = data["value"].asInt(_time);
  _rank = data["rank"].asInt(_rank);
  _vip = data["vip"].asInt(_vip);
}

void StagePracticeRankList::synchronize(const Value& data, int64_t lastSyncTime) {
  if (!data) return;
  // `emplace` starts from a blank record, so the player's own row keeps nothing of the old one,
  // unlike the rows below.
  if (data["pr"].isMap()) _selfRecord.emplace(StagePracticeRankRecord()).synchronize(data["pr"]);
  for (const Value& row : data["lb"].items())
    if (const int64_t rank = row["rank"].asInt(); rank >= 1 && rank <= getMaxCount()) _list[rank].synchronize(row);
  // Counts the rows sent, even those left out above: 20 give true, 19 give false.
  _dataEnough = std::ssize(data["lb"].items()) >= getRequestRankCountPerTime();
  _lastSyncTime = lastSyncTime;
}

const StagePracticeRankRecord* StagePracticeRankList::getRecordByRank(int64_t rank) const {
  const auto found = _list.find(rank);
  return found == _list.end() ? nullptr : &found->second;
}

// With ranks 1, 2 and 4 known, the result is 2.
int64_t StagePracticeRankList::getRecordCount() const {
  int64_t count = 0;
  while (_list.contains(count + 1)) ++count;
  return count;
}
