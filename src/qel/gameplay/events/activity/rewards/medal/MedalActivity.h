#pragma once

#include <optional>

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

enum class MedalBoardType { kLevelReward = 1, kAllReward = 2 };

// The season medal: tasks bring experience, and each level has a student's reward (type 1) and a master's (type 2).
class MedalActivity : public BaseActivity {
 public:
  static constexpr const char* kType = "MEDAL";
  using Tasks = std::vector<Ref<ActivityTask>>;
  explicit MedalActivity(std::string id);
  void synchronize(const Value& data) override;
  // Only daily tasks ever go.
  void syncDeleteData(const Value& deleted) override;
  std::string_view getSwitch() const override { return "closeMedalActivity"; }
  bool hasRedPoint() const override;

  int getLevel() const { return _level; }
  int64_t getExp() const { return _exp; }
  // Today's levels and experience, and the level with which the day began.
  std::optional<int> getChangeLevel() const { return _changeLevel; }
  std::optional<int> getSupplyExp() const { return _supplyExp; }
  std::optional<int> getYesterdayLevel() const { return _yesterdayLevel; }
  const Value& getTimeFactor() const { return _config["TimeFactor"]; }

  const Value& getLevelList() const { return _medal["Level"]; }
  int getMaxLevel() const { return static_cast<int>(getLevelList().size()); }
  std::string getLevelIdByLevel(int level) const { return getLevelList()[level - 1].asText(); }
  // Every so many levels one stands out.
  int getShowLevel() const { return _medal["ShowLevel"].asInt32(); }
  Value getLevelReward(int level, int type) const;
  // Of both types together.
  Value getLevelRewards(int level) const;
  // A master's reward is reached with its level, whether he holds the master medal or not.
  ActivityTaskStatus getLevelRewardGetStatus(std::string_view levelId, int type, int level) const;
  // 0 when there is nothing to claim.
  int findLevelToClaim() const;
  bool hasMedalReward() const { return findLevelToClaim() > 0; }

  // Each {`boardType`, and `level` or `rewards`}.
  Value getShowBoardList() const;
  Value getBoardShowReward(int type) const;

  const Tasks& getDailyTaskList() const { return _dailyTaskList; }
  const Tasks& getWeekTaskList() const { return _weekTaskList; }
  int getDailyTaskCountByStatus(ActivityTaskStatus status) const { return countTasks(_dailyTaskList, status); }
  int getWeekTaskCountByStatus(ActivityTaskStatus status) const { return countTasks(_weekTaskList, status); }

  bool getIsBuyMasterMedal() const { return _isBuyMasterMedal; }
  const Value& getPayConfig() const { return _medal["PayConfig"]; }
  Value getShowMedalPay() const;
  bool hasMasterMedalBuy() const { return !getShowMedalPay().empty(); }
  bool getIsFirstBuyLevel() const { return _isFirstBuyLevel; }
  int getBuyLevelTimes() const { return _buyLevelTimes; }
  int getRefreshTaskTimes() const { return _refreshTaskTimes; }
  static int getMaxBuyLevelTimes();
  static int getMaxRefreshTimes();

  // What the screen remembers: the level that it showed last, and that a swap is under way.
  int getOldLevel() const { return _oldLevel; }
  void setOldLevel(int level) { _oldLevel = level; }
  bool isRefreshTask() const { return _isRefreshTask; }
  void setRefreshTask(bool isRefreshing) { _isRefreshTask = isRefreshing; }

 private:
  static void mergeTasks(Tasks& tasks, const Value& data);
  static int countTasks(const Tasks& tasks, ActivityTaskStatus status);

  const Value _medal;
  int _level = 0, _oldLevel = 0, _buyLevelTimes = 0, _refreshTaskTimes = 0;
  int64_t _exp = 0;
  std::optional<int> _changeLevel, _supplyExp, _yesterdayLevel;
  Value _studentRewardMap, _masterRewardMap, _obBuyPayIds = Value::list();
  bool _isBuyMasterMedal = false, _isFirstBuyLevel = false, _isRefreshTask = false;
  Tasks _weekTaskList, _dailyTaskList;
};
