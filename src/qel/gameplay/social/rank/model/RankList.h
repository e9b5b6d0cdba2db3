#pragma once

#include <map>

#include "qel/gameplay/social/rank/model/BaseRankRecord.h"

using MakeRankRecord = Ref<BaseRankRecord> (*)();

// The rows of one leaderboard that are loaded so far: `list.getRecordByRank<TowerScoreRecord>(1)`.
class RankList {
 public:
  static constexpr int kMostRows = 100;

  explicit RankList(MakeRankRecord makeRecord) : _makeRecord(makeRecord) {}

  // Adds a page as the server sends it: {`lb`: the rows, `pr`: the player's own row, `total`, `worshipped`}.
  void synchronize(const Value& page);
  void cleanUp();

  // Returns the row at that place, counted from 1; null if it isn't loaded or nobody holds it.
  template <class T = BaseRankRecord>
  T* getRecordByRank(int64_t rank) const {
    const auto found = _records.find(rank);
    return found == _records.end() ? nullptr : dynamic_cast<T*>(found->second.get());
  }
  // Returns the player's own row, with the rank -1 if the player isn't ranked. Null before the first page, and on a
  // leaderboard of clubs for a player without a club.
  template <class T = BaseRankRecord>
  T* getSelfRecord() const {
    return dynamic_cast<T*>(_self.get());
  }
  // Returns the number of loaded rows from the first place on, up to the first gap.
  int getRecordCount() const;
  int getMaxCount() const { return _maxCount; }
  int getRequestRankCountPerTime() const { return 20; }
  // True if the server has further rows.
  bool getDataEnough() const { return getRecordCount() < _maxCount; }

  // How often the player can still worship the leaderboard's first player today, and how often anybody has worshipped
  // that player there so far.
  int getLeaveWorshipNum() const { return _leaveWorshipNum; }
  void setLeaveWorshipNum(int count) { _leaveWorshipNum = count; }
  int64_t getReceivedWorshipNum() const { return _receivedWorshipNum; }
  void setReceivedWorshipNum(int64_t count) { _receivedWorshipNum = count; }

 private:
  MakeRankRecord _makeRecord;
  std::map<int64_t, Ref<BaseRankRecord>> _records;
  Ref<BaseRankRecord> _self;
  int _maxCount = kMostRows, _leaveWorshipNum = 1;
  int64_t _receivedWorshipNum = 0;
};
