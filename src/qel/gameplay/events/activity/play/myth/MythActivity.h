#pragma once

#include <map>

#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/events/activity/model/ClubActivityTask.h"
#include "qel/gameplay/social/rank/model/MythRankRecords.h"

// The places of the members of the player's club, as far as they have come.
class MythPlayerRankActivity {
 public:
  // A page {`lb`, `pr`, `total`}; the first one begins the list anew.
  void synchronize(const Value& data);

  const MythPlayerRankRecord& getSelfRecord() const { return *_selfRecord; }
  const MythPlayerRankRecord* getRecordByRank(int64_t rank) const;
  int getRecordCount() const { return static_cast<int>(_records.size()); }
  int getMaxCount() const { return _maxCount; }
  bool getDataEnough() const { return getRecordCount() < _maxCount; }

 private:
  std::map<int64_t, Ref<MythPlayerRankRecord>> _records;
  Ref<MythPlayerRankRecord> _selfRecord = make<MythPlayerRankRecord>();
  int _maxCount = 0;
};

// A contest of the clubs. Its parts are its children: the clubs' ranking, their tasks, and the player's own.
class MythActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  int64_t getScore() const { return _score; }
  void syncPlayerRank(const Value& data) { _playerRankList.synchronize(data); }
  const MythPlayerRankActivity& getPlayerRankList() const { return _playerRankList; }

  // The ids of its children. Each is a group of its own; indexes count from 1.
  const Value& getActivity() const { return getActivityConfig()["Activity"]; }
  const Value& getGroup() const { return getActivity(); }
  const Value& getGroupName() const { return getActivityConfig()["GroupName"]; }
  std::string getActIdByIndex(int index) const { return getActivity()[index - 1].asText(); }
  Value getActIdListByIndex(int index) const;
  Value getSubactivtyIds(int index) const { return getActIdListByIndex(index)["subactivty"]; }

  bool subActivityHasRedPoint(std::string_view) const { return false; }
  bool hasRedPoint() const override;

 private:
  int64_t _score = 0;
  MythPlayerRankActivity _playerRankList;
};

// The clubs' places in the contest, each with what it will earn.
class MythClubRankActivity : public BaseActivity {
 public:
  explicit MythClubRankActivity(std::string id);
  void synchronize(const Value& data) override;
  void syncRankList(const Value& clubRank);
  void cleanUp();

  const std::map<int64_t, Ref<MythClubRankRecord>>& getRankList() const { return _rankList; }
  const MythClubRankRecord* getRecordByRank(int64_t rank) const;
  // Those held from the first place on.
  int getRecordCount() const;
  bool hasData() const { return !_rankList.empty(); }
  // Nothing while the player's club has no place.
  const MythClubRankRecord* getSelfRecord() const { return _selfRecord.get(); }
  // Rank to the id of a record of "Reward".
  const std::map<int64_t, std::string>& getRewardList() const { return _rewardList; }

  bool getDataEnough() const { return true; }
  int getRequestRankCountPerTime() const { return 20; }
  int getMaxCount() const;

 private:
  Ref<MythClubRankRecord> makeRecord(const Value& row) const;

  std::map<int64_t, Ref<MythClubRankRecord>> _rankList;
  Ref<MythClubRankRecord> _selfRecord;
  std::map<int64_t, std::string> _rewardList;
};

// Scores to reach, for the club or for the player alone: rows of "MythTask".
class MythActivityClubTaskList : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  const std::vector<Ref<ClubActivityTask>>& getTaskList() const { return _taskList; }
  const std::map<std::string, Ref<ClubActivityTask>>& getTaskMap() const { return _taskMap; }
  bool hasRedPoint() const override;

 private:
  std::vector<Ref<ClubActivityTask>> _taskList;
  std::map<std::string, Ref<ClubActivityTask>> _taskMap;
};
