#pragma once

#include <map>

#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/events/activity/model/ClubActivityTask.h"
#include "qel/gameplay/social/rank/model/MythRankRecords.h"

// The ranking of the player's club members, as far as it is loaded.
class MythPlayerRankActivity {
 public:
  // Adds a page {`lb`: rows, `pr`: the player's own row, `total`}. The page with the first place replaces all rows.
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

// The contest of the clubs. Its parts are its children: the clubs' ranking, the clubs' tasks, and the player's own
// tasks.
class MythActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  int64_t getScore() const { return _score; }
  void syncPlayerRank(const Value& data) { _playerRankList.synchronize(data); }
  const MythPlayerRankActivity& getPlayerRankList() const { return _playerRankList; }

  // Returns the ids of the event's children. Each child is a group of its own. The indexes below count from 1.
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

// The clubs' ranking in the contest, with the reward that each place will earn.
class MythClubRankActivity : public BaseActivity {
 public:
  explicit MythClubRankActivity(std::string id);
  void synchronize(const Value& data) override;
  void syncRankList(const Value& clubRank);
  void cleanUp();

  const std::map<int64_t, Ref<MythClubRankRecord>>& getRankList() const { return _rankList; }
  const MythClubRankRecord* getRecordByRank(int64_t rank) const;
  // Returns the number of places that are held, from the first one up to the first gap.
  int getRecordCount() const;
  bool hasData() const { return !_rankList.empty(); }
  // Returns null while the player's club has no place.
  const MythClubRankRecord* getSelfRecord() const { return _selfRecord.get(); }
  // Returns for each place the id of its reward in "Reward".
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

// A list of scores to reach, by the club or by the player alone. They are rows of "MythTask".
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
