#pragma once

#include <map>
#include <optional>

#include "foundation/Value.h"

// A row of a practice point's leaderboard.
class StagePracticeRankRecord {
 public:
  // What the row lacks stays as it was.
  void synchronize(const Value& data);

  const std::string& getPlayerName() const { return _playerName; }
  const std::string& getHeadImg() const { return _headImg; }
  int64_t getLevel() const { return _level; }
  // Milliseconds.
  int64_t getTime() const { return _time; }
  int64_t getRank() const { return _rank; }
  int64_t getVip() const { return _vip; }

 private:
  std::string _playerName, _headImg;
  int64_t _level = 0, _time = 0, _rank = 0, _vip = 0;
};

// The leaderboard as far as its pages have come.
class StagePracticeRankList {
 public:
  static constexpr int64_t getRequestRankCountPerTime() { return 20; }
  static constexpr int64_t getMaxCount() { return 30000; }

  // {`lb`, `pr`}. Ranks that no board has are left out.
  void synchronize(const Value& data, int64_t lastSyncTime);
  void cleanUp() { *this = {}; }

  const StagePracticeRankRecord* getRecordByRank(int64_t rank) const;
  // From the first on, up to a gap.
  int64_t getRecordCount() const;
  bool hasData() const { return getRecordCount() > 0; }
  const std::optional<StagePracticeRankRecord>& getSelfRecord() const { return _selfRecord; }
  // The server may have more.
  bool getDataEnough() const { return _dataEnough; }
  int64_t getLastSyncTime() const { return _lastSyncTime; }

 private:
  std::map<int64_t, StagePracticeRankRecord> _list;
  std::optional<StagePracticeRankRecord> _selfRecord;
  bool _dataEnough = true;
  int64_t _lastSyncTime = 0;
};
