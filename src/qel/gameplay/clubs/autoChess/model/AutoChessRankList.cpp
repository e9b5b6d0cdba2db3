#include "qel/gameplay/clubs/autoChess/model/AutoChessRankList.h"

void AutoChessRankList::synchronize(const Value& data) {
  if (!data) return;
  if (data["pr"].isMap()) _selfRecord.emplace(AutoChessRankRecord()).synchronize(data["pr"]);
  for (const Value& row : data["lb"].items()) _list[row["rank"].asInt()].synchronize(row);
  _dataEnough = std::ssize(data["lb"].items()) >= getRequestRankCountPerTime();
}

int64_t AutoChessRankList::getRecordCount() const {
  int64_t count = 0;
  while (_list.contains(count + 1)) ++count;
  return count;
}

const AutoChessRankRecord* AutoChessRankList::getRecordByRank(int64_t rank) const {
  const auto found = _list.find(rank);
  return found == _list.end() ? nullptr : &found->second;
}
