#pragma once

#include <map>
#include <optional>

#include "qel/gameplay/clubs/autoChess/model/AutoChessRankRecord.h"

// The pages of a leaderboard that have arrived so far.
class AutoChessRankList {
 public:
  static int getRequestRankCountPerTime() { return 20; }
  static int getMaxCount() { return 30000; }

  // Adds a page {`lb`: its rows, `pr`: the player's own row}.
  void synchronize(const Value& data);
  void cleanUp() { *this = {}; }

  const std::optional<AutoChessRankRecord>& getSelfRecord() const { return _selfRecord; }
  const std::map<int64_t, AutoChessRankRecord>& getList() const { return _list; }
  // True if the last page was full, so that further ones may follow.
  bool getDataEnough() const { return _dataEnough; }
  bool hasData() const { return _list.contains(1); }
  // Returns how many rows there are from the first place on, up to the first gap.
  int64_t getRecordCount() const;
  const AutoChessRankRecord* getRecordByRank(int64_t rank) const;

 private:
  std::optional<AutoChessRankRecord> _selfRecord;
  std::map<int64_t, AutoChessRankRecord> _list;
  bool _dataEnough = true;
};
