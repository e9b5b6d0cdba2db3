#pragma once

#include <map>
#include <optional>

#include "qel/gameplay/clubs/clubWar/model/ClubWarRankRecord.h"

// The rows of the damage leaderboard that have arrived so far.
class ClubWarRankList {
 public:
  // Adds a page {`lb`: its rows, `pr`: the player's own row, `total`}.
  void synchronize(const Value& page) {
    for (const Value& row : page["lb"].items()) _records.insert_or_assign(row["rank"].asInt(), ClubWarRankRecord(row));
    if (page["pr"]) _selfRecord.emplace(page["pr"]);
    _dataEnough = getRecordCount() < page["total"].asInt();
  }
  void cleanUp() { *this = {}; }

  // Returns null if the row hasn't arrived.
  const ClubWarRankRecord* getRecordByRank(int64_t rank) const {
    return _records.contains(rank) ? &_records.at(rank) : nullptr;
  }
  const ClubWarRankRecord* getSelfRecord() const { return _selfRecord ? &*_selfRecord : nullptr; }
  int64_t getRecordCount() const { return std::ssize(_records); }
  // True if the server has more rows.
  bool getDataEnough() const { return _dataEnough; }
  static int64_t getRequestRankCountPerTime() { return 20; }

  // Return 0: unlike on other leaderboards, players can't honour the first one (worship).
  static int64_t getLeaveWorshipNum() { return 0; }
  static int64_t getReceivedWorshipNum() { return 0; }

 private:
  std::map<int64_t, ClubWarRankRecord> _records;
  std::optional<ClubWarRankRecord> _selfRecord;
  bool _dataEnough = true;
};
