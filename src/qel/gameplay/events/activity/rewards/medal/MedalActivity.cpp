#include "qel/gameplay/events/activity/rewards/medal/MedalActivity.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/RewardEventRules.h"
#include "qel/rules/Rewards.h"

using RewardEventRules::kMedalMaster, RewardEventRules::kMedalStudent;

MedalActivity::MedalActivity(std::string id)
    : BaseActivity(std::move(id)),
      _medal(ConfigReader::requireRecordById("ActivityMedal", getActivityConfig()["activityMedal"].text())) {}

void MedalActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  const Value& info = data["medalInfo"];
  _level = info["level"].asInt32(_level);
  _exp = info["currentExp"].asInt(_exp);
  if (info.has("dailyLevel")) _changeLevel = info["dailyLevel"].asInt32();
  if (info.has("dailyExp")) _supplyExp = info["dailyExp"].asInt32();
  if (info.has("beforeLevel")) _yesterdayLevel = info["beforeLevel"].asInt32();
  for (const auto& [id, mark] : data["medalRewardMas"].entries()) _masterRewardMap.set(id, mark);
  for (const auto& [id, mark] : data["medalRewardStu"].entries()) _studentRewardMap.set(id, mark);
  _isBuyMasterMedal = data["isMasterMedal"].asFlag(_isBuyMasterMedal);
  _isFirstBuyLevel = data["isFirstBuy"].asFlag(_isFirstBuyLevel);
  _buyLevelTimes = data["bugLevelTimes"].asInt32(_buyLevelTimes);
  _refreshTaskTimes = data["taskRefTimes"].asInt32(_refreshTaskTimes);
  mergeTasks(_weekTaskList, data["showWeekTasks"]);
  mergeTasks(_dailyTaskList, data["showDailyTasks"]);
  for (const Value& payId : data["obBuyPayIds"].items())
    if (std::ranges::count(_obBuyPayIds.items(), payId) == 0) _obBuyPayIds.add(payId);
}

void MedalActivity::mergeTasks(Tasks& tasks, const Value& data) {
  for (const auto& [id, state] : data.entries()) {
    if (const auto known = std::ranges::find(tasks, id, [](const auto& task) { return task->getId(); });
        known != tasks.end())
      (*known)->updateModel(state);
    else if (ConfigReader::getRecordById("ActivityMedalTask", id))
      tasks.emplace_back(make<ActivityTask>(id, "ActivityMedalTask"))->synchronizeModel(state);
  }
}

void MedalActivity::syncDeleteData(const Value& deleted) {
  std::erase_if(_dailyTaskList, [&](const auto& task) { return deleted["showDailyTasks"].has(task->getId()); });
}

int MedalActivity::countTasks(const Tasks& tasks, ActivityTaskStatus status) {
  return static_cast<int>(std::ranges::count(tasks, status, [](const auto& task) { return task->getStatus(); }));
}

bool MedalActivity::hasRedPoint() const {
  return hasMedalReward() || getDailyTaskCountByStatus(ActivityTaskStatus::kFinishNotGet) > 0 ||
         getWeekTaskCountByStatus(ActivityTaskStatus::kFinishNotGet) > 0;
}

int MedalActivity::findLevelToClaim() const {
  for (int level = 1; level <= _level; ++level) {
    const std::string id = getLevelIdByLevel(level);
    if (!_studentRewardMap.has(id) || (_isBuyMasterMedal && !_masterRewardMap.has(id))) return level;
  }
  return 0;
}

Value MedalActivity::getLevelReward(int level, int type) const {
  const Value& row = ConfigReader::getRecordById("ActivityMedalLevel", getLevelIdByLevel(level));
  if (!row) return Value::list();
  return ConfigReader::getRecordById("Reward",
                                     row[type == kMedalStudent ? "StudentReward" : "MasterReward"].text())["Content"];
}

Value MedalActivity::getLevelRewards(int level) const {
  return Rewards::merge(Value::list({getLevelReward(level, kMedalStudent), getLevelReward(level, kMedalMaster)}));
}

ActivityTaskStatus MedalActivity::getLevelRewardGetStatus(std::string_view levelId, int type, int level) const {
  if ((type == kMedalStudent ? _studentRewardMap : _masterRewardMap).has(levelId)) return ActivityTaskStatus::kGet;
  return level <= _level ? ActivityTaskStatus::kFinishNotGet : ActivityTaskStatus::kUnfinish;
}

Value MedalActivity::getBoardShowReward(int type) const {
  Value lists = Value::list();
  for (const Value& level : _medal["ShowGoodMedal"].items()) lists.add(getLevelReward(level.asInt32(), type));
  return Rewards::merge(lists);
}

Value MedalActivity::getShowBoardList() const {
  Value boards = Value::list();
  for (Value board : _medal["ShowReward"].items()) boards.add(board.set("boardType", MedalBoardType::kLevelReward));
  if (!_isBuyMasterMedal)
    boards.add(Value::map({{"boardType", MedalBoardType::kAllReward}, {"rewards", getBoardShowReward(kMedalMaster)}}));
  return boards;
}

Value MedalActivity::getShowMedalPay() const {
  return RewardEventRules::listMedalOffers(getPayConfig(), _isBuyMasterMedal, _obBuyPayIds, getMaxLevel() - getLevel());
}

int MedalActivity::getMaxBuyLevelTimes() {
  return static_cast<int>(ConfigReader::getConfigValue("ActivityMedal_BuyLevel").size());
}

int MedalActivity::getMaxRefreshTimes() {
  return static_cast<int>(ConfigReader::getConfigValue("ActivityMedal_BuyRefresh").size());
}
