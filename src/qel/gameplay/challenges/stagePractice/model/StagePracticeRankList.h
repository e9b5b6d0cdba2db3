#pragma once

#include <map>
#include <optional>

#include "foundation/Value.h"

// A row of a practice point's leaderboard.
class StagePracticeRankRecord {
 public:
  // Fields that `data` lacks stay as they were.
  void synchronize(const Value& data);

  const std::string& getPlayerName() const { return _playerName; }
  const std::string& getHeadImg() const { return _headImg; }
  int64_t getLevel() const { return _level; }
  // Returns the time in milliseconds.
  int64_t getTime() const { return _time; }
  int64_t getRank() const { return _rank; }
  int64_t getVip() const { return _vip; }

 private:
  std::string _playerName, _headImg;
  int64_t _level = 0, _time = 0, _rank = 0, _vip = 0;
};

// The leaderboard of a practice point, as far as the server has sent its pages.
class StagePracticeRankList {
 public:
  static constexpr int64_t getRequestRankCountPerTime() { return 20; }
  static constexpr int64_t getMaxCount() { return 30000; }

  // Takes a page {`lb`: its rows, `pr`: the player's own row}. Rows with an impossible rank are left out.
  void synchronize(const Value& data, int64_t lastSyncTime);
  void cleanUp() { *this = {}; }

  const StagePracticeRankRecord* getRecordByRank(int64_t rank) const;
  // Returns how many rows are known from the first on, up to a gap.
  int64_t getRecordCount() const;
  bool hasData() const { return getRecordCount() > 0; }
  const std::optional<StagePracticeRankRecord>& getSelfRecord() const { return _selfRecord; }
  // True if the last page was full, so that the server may have more rows.
  bool getDataEnough() const { return _dataEnough; }
  int64_t getLastSyncTime() const { return _lastSyncTime; }

 private:
  std::map<int64_t, StagePracticeRankRecord> _list;
  std::optional<StagePracticeRankRecord> _selfRecord;
  bool _dataEnough = true;
  int64_t _lastSyncTime = 0;
};
