/*
 * Turns the contest's data into rank records, place rewards and tasks, which the screens read
 * through the getters. The clubs' ranking spreads its reward bands over single places once, in its
 * constructor, so that makeRecord can later attach a reward by rank alone. The members' ranking
 * grows page by page, while the clubs' ranking is emptied at each synchronize and then filled
 * again through syncRankList.
 */
#include "qel/gameplay/events/activity/play/myth/MythActivity.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"

void MythPlayerRankActivity::synchronize(const Value& data) {
  auto makeRecord = [](const Value& row) {
    const auto record = make<MythPlayerRankRecord>();
    record->synchronize(row);
    return record;
  };
  // Clear before storing, or the new first page would be lost. A page that starts at place 21
  // leaves places 1 to 20 as they are.
  if (data["lb"][0]["rank"] == 1) _records.clear();
  for (const Value& row : data["lb"].items()) _records[row["rank"].asInt()] = makeRecord(row);
  _selfRecord = makeRecord(data["pr"]);
  _maxCount = data["total"].asInt32();
}

const MythPlayerRankRecord* MythPlayerRankActivity::getRecordByRank(int64_t rank) const {
  return _records.contains(rank) ? _records.at(rank).get() : nullptr;
}

void MythActivity::synchronize(const Value& data) {
  if (!data) return;
  BaseActivity::synchronize(data);
  // The old score serves as the fallback for data that carries none.
  _score = data["score"].asInt(_score);
}

Value MythActivity::getActIdListByIndex(int index) const {
  const Value& id = getActivity()[index - 1];
  return id ? Value::map({{"subactivty", Value::list({id})}}) : Value();
}

bool MythActivity::hasRedPoint() const {
  return std::ranges::any_of(getSubActivities(), [](const auto& child) { return child->hasRedPoint(); });
}

MythClubRankActivity::MythClubRankActivity(std::string id) : BaseActivity(std::move(id)) {
  for (const Value& bandId : getActivityConfig()["RankReward"].items()) {
    const Value& band = ConfigReader::requireRecordById("RankReward", bandId.text());
    // Both ends of a band count: a band of 4 to 10 gives seven entries with the same reward.
    for (int64_t rank = band["Rank"][0].asInt(); rank <= band["Rank"][1].asInt(); ++rank)
      _rewardList[rank] = band["Reward"].asText();
  }
}

void MythClubRankActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  // syncRankList only adds or overwrites, and it skips an empty `pr`. Without this step, places no
  // longer held and an outdated own record would stay.
  cleanUp();
  syncRankList(data["clubRank"]);
}

void MythClubRankActivity::cleanUp() {
  _rankList.clear();
  _selfRecord = {};
}

Ref<MythClubRankRecord> MythClubRankActivity::makeRecord(const Value& row) const {
  const auto record = make<MythClubRankRecord>();
  record->synchronize(row);
  if (_rewardList.contains(record->getRank())) record->setRewards(_rewardList.at(record->getRank()));
  return record;
}

void MythClubRankActivity::syncRankList(const Value& clubRank) {
  for (const Value& row : clubRank["lb"].items()) _rankList[row["rank"].asInt()] = makeRecord(row);
  if (!clubRank["pr"].empty()) _selfRecord = makeRecord(clubRank["pr"]);
}

const MythClubRankRecord* MythClubRankActivity::getRecordByRank(int64_t rank) const {
  return _rankList.contains(rank) ? _rankList.at(rank).get() : nullptr;
}

int MythClubRankActivity::getRecordCount() const {
  // Counts from place 1, so with places 1, 2, 3 and 5 held the result is 3, although the map has
  // four entries.
  int count = 0;
  while (_rankList.contains(count + 1)) ++count;
  return count;
}

int MythClubRankActivity::getMaxCount() const { return ConfigReader::getConfigValue("Rank_Show_Number").asInt32(); }

void MythActivityClubTaskList::synchronize(const Value& data) {
  // The tasks are built once, numbered from 1 in config order. The list and the map share the same
  // objects, so the updates below also reach views that hold a task from either one.
  if (_taskList.empty())
    for (const Value& id : getActivityConfig()["clubTask"].items()) {
      _taskList.push_back(make<ClubActivityTask>(id.asText(), static_cast<int>(_taskList.size()) + 1, "MythTask"));
      _taskMap[id.asText()] = _taskList.back();
    }
  for (const auto& [id, task] : _taskMap) {
    // Status and value arrive independently; a task that the data leaves out keeps what it had.
    if (data["tasks"].has(id)) task->updateModel(Value::map({{"taskStatus", data["tasks"][id]}}));
    if (data["taskData"].has(id)) task->updateTaskValue(data["taskData"][id]["currentValue"].asInt());
  }
}

bool MythActivityClubTaskList::hasRedPoint() const {
  return std::ranges::any_of(_taskList,
                             [](const auto& task) { return task->getStatus() == ActivityTaskStatus::kFinishNotGet; });
}
