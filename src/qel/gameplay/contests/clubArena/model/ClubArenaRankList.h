#pragma once

#include <algorithm>
#include <vector>

#include "foundation/Value.h"

// The rows of a rank list from the first on, as far as their pages have come. A record needs `sync(row)`.
template <class Record>
class ClubArenaRankList {
 public:
  // `data` holds {`lb`: a page, `pr`: the player's own row}. The page replaces all rows from its first on. A page that
  // would leave a gap is ignored.
  void synchronize(const Value& data) {
    const Value& page = data["lb"];
    const int64_t before = page[0]["rank"].asInt(getRecordCount() + 1) - 1;
    if (data["pr"]) (_own = {}).sync(data["pr"]);
    if (before < 0 || before > getRecordCount()) return;
    _records.resize(static_cast<size_t>(before));
    for (const Value& row : page.items()) _records.emplace_back().sync(row);
    _isLastPageFull = std::ssize(page.items()) >= getRequestRankCountPerTime();
  }
  void clear() { *this = {}; }

  int64_t getRecordCount() const { return std::ssize(_records); }
  int64_t getMaxCount() const { return 100; }
  int64_t getRequestRankCountPerTime() const { return 20; }
  // True if more rows may follow.
  bool getDataEnough() const { return _isLastPageFull; }
  // Returns null if the list has no row of that rank.
  const Record* getRecordByRank(int64_t rank) const {
    return rank >= 1 && rank <= getRecordCount() ? &_records[static_cast<size_t>(rank - 1)] : nullptr;
  }
  const std::vector<Record>& getRecords() const { return _records; }
  const Record& getOwnRecord() const { return _own; }

 private:
  std::vector<Record> _records;
  Record _own;
  bool _isLastPageFull = false;
};
