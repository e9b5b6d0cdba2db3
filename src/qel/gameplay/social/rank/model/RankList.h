#pragma once

#include <map>

#include "qel/gameplay/social/rank/model/BaseRankRecord.h"

using MakeRankRecord = Ref<BaseRankRecord> (*)();

// The rows of one leaderboard that have come so far: `list.getRecordByRank<TowerScoreRecord>(1)`.
class RankList {
 public:
  static constexpr int kMostRows = 100;

  explicit RankList(MakeRankRecord makeRecord) : _makeRecord(makeRecord) {}

  // A page as the server's boards give it: {lb, pr, total, worshipped}.
  void synchronize(const Value& page);
  void cleanUp();

  // From 1. Null for a place that isn't held.
  template <class T = BaseRankRecord>
  T* getRecordByRank(int64_t rank) const {
    const auto found = _records.find(rank);
    return found == _records.end() ? nullptr : dynamic_cast<T*>(found->second.get());
  }
  // Null until a page has come; rank -1 when the player isn't ranked.
  template <class T = BaseRankRecord>
  T* getSelfRecord() const {
    return dynamic_cast<T*>(_self.get());
  }
  // Those held from the first place on, without a gap.
  int getRecordCount() const;
  int getMaxCount() const { return _maxCount; }
  int getRequestRankCountPerTime() const { return 20; }
  // The server has further rows.
  bool getDataEnough() const { return getRecordCount() < _maxCount; }

  // How often the player may still worship the first one today, and how often that one has been.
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
