#pragma once

#include <optional>

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

enum class MedalBoardType { kLevelReward = 1, kAllReward = 2 };

// The season medal. Tasks bring experience for its levels. Each level has a reward for students (type 1) and one for
// masters (type 2).
class MedalActivity : public BaseActivity {
 public:
  static constexpr const char* kType = "MEDAL";
  using Tasks = std::vector<Ref<ActivityTask>>;
  explicit MedalActivity(std::string id);
  void synchronize(const Value& data) override;
  // Removes daily tasks. Weekly ones are never deleted.
  void syncDeleteData(const Value& deleted) override;
  std::string_view getSwitch() const override { return "closeMedalActivity"; }
  bool hasRedPoint() const override;

  int getLevel() const { return _level; }
  int64_t getExp() const { return _exp; }
  // The levels and the experience that the player has gained today, and the level at which the day began. Each is
  // `std::nullopt` until the server has sent it.
  std::optional<int> getChangeLevel() const { return _changeLevel; }
  std::optional<int> getSupplyExp() const { return _supplyExp; }
  std::optional<int> getYesterdayLevel() const { return _yesterdayLevel; }
  const Value& getTimeFactor() const { return _config["TimeFactor"]; }

  const Value& getLevelList() const { return _medal["Level"]; }
  int getMaxLevel() const { return static_cast<int>(getLevelList().size()); }
  std::string getLevelIdByLevel(int level) const { return getLevelList()[level - 1].asText(); }
  // Returns the step at which levels are highlighted: 10 stands for every tenth level.
  int getShowLevel() const { return _medal["ShowLevel"].asInt32(); }
  Value getLevelReward(int level, int type) const;
  // Returns the rewards of both types in one list.
  Value getLevelRewards(int level) const;
  // Returns the state of a level's reward. A master's reward can count as reached even if the player lacks the master
  // medal.
  ActivityTaskStatus getLevelRewardGetStatus(std::string_view levelId, int type, int level) const;
  // Returns the lowest level with a reward that the player can claim; 0 if there is none.
  int findLevelToClaim() const;
  bool hasMedalReward() const { return findLevelToClaim() > 0; }

  // Returns the boards that advertise rewards, each as {`boardType`, and `level` or `rewards`}.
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

  // What the screen remembers: the level that it has shown last, and whether the player is swapping a task.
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
