/*
 * Merges pages from the server into the loaded rows, which are kept by place, and counts how far
 * they reach without a gap.
 */
#include "qel/gameplay/social/rank/model/RankList.h"

void RankList::synchronize(const Value& page) {
  for (const Value& row : page["lb"].items()) {
    Ref<BaseRankRecord>& record = _records[row["rank"].asInt()];
    // If another player holds the place now, nothing of the old row may stay.
    if (!record || (row["rid"] && record->getRid() != row["rid"].asText())) record = _makeRecord();
    record->synchronize(row);
  }
  if (page["pr"]) {
    if (!_self) _self = _makeRecord();
    _self->synchronize(page["pr"]);
  }
  if (page["total"]) {
    // With `total` 250 the count is capped at 100. With 37, the next line erases places 38 and up,
    // which a longer list may have left behind.
    _maxCount = std::clamp(page["total"].asInt32(), 0, kMostRows);
    _records.erase(_records.upper_bound(page["total"].asInt()), _records.end());
  }
  _receivedWorshipNum = page["worshipped"].asInt(_receivedWorshipNum);
}

void RankList::cleanUp() {
  _records.clear();
  _self = nullptr;
  _maxCount = kMostRows;
}

int RankList::getRecordCount() const {
  int count = 0;
  while (_records.contains(count + 1)) ++count;
  return count;
}
