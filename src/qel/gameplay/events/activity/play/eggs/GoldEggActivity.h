#pragma once

#include <map>

#include "qel/gameplay/events/activity/model/TaskActivity.h"

// A line in the log of smashed eggs.
class GoldEggFlow : public Object {
 public:
  explicit GoldEggFlow(int64_t createMillis) : _id(createMillis) {}
  void synchronize(const Value& entry);

  int64_t getId() const { return _id; }
  // Returns the line as markup.
  const std::string& getContent() const { return _content; }
  bool getHasPlayed() const { return _hasPlayed; }
  void setHasPlayed(bool hasPlayed) { _hasPlayed = hasPlayed; }

 private:
  int64_t _id;
  std::string _content;
  bool _hasPlayed = false;
};

// The event in which the player smashes eggs. The hammers come from daily tasks, or are bought. Each egg multiplies a
// base amount of gold or diamonds.
class GoldEggActivity : public TaskActivity {
 public:
  struct Egg {
    // The egg's number, counted from 1.
    int index = 0;
    double rate = 0;
    bool open = false;
  };

  using TaskActivity::TaskActivity;
  void synchronize(const Value& data) override;
  void synchronizeFlow(const Value& logs);

  const std::map<int, Egg>& getEggMap() const { return _eggMap; }
  int getOpenedEggsNum() const;
  int getCurGotHummerNum() const { return _curGotHummerNum; }
  int getTodayLeftCanGetHummer() const { return getDayMaxKey() - _curGotHummerNum; }
  int64_t getTodayIncomeNum() const { return _todayIncomeNum; }
  int getPlayTimes() const { return _playTimes; }

  // Returns the lines of the log that weren't shown yet, the oldest first. Call `refreshShowFlowList` after a line's
  // `setHasPlayed`.
  const std::vector<Ref<GoldEggFlow>>& getShowFlowList() const { return _showFlowList; }
  void refreshShowFlowList();
  // Returns the key under which this device keeps the id of the last line that was shown.
  const char* getLastFlowKey() const { return getUI() == "GOLD_EGG" ? "Last_eggFlow_Id" : "Last_eggFlow_diamond_Id"; }

  int getOnceConsume() const { return getActivityConfig()["onceConsume"].asInt32(); }
  int getDayMaxKey() const { return getActivityConfig()["dayMaxKey"].asInt32(); }
  int getEachKeyPrice() const { return getActivityConfig()["eachKeyPrice"].asInt32(); }
  std::string getHummerId() const { return getActivityConfig()["hummerId"].asText(); }
  int getHighestRate() const { return getActivityConfig()["highestRate"].asInt32(); }
  int getMaxPlayTimes() const { return getActivityConfig()["maxTimes"].asInt32(); }
  std::string getRuleDesc() const { return getActivityConfig()["ruleDesc"].asText(); }
  const Value& getRewardShow() const { return getActivityConfig()["rewardShow"]; }
  const Value& getBubbleTips() const { return getActivityConfig()["tips"]; }

 private:
  static void refreshEggData(Egg& egg, const Value& entry);

  std::map<int, Egg> _eggMap;
  int _curGotHummerNum = -1, _playTimes = 0;
  int64_t _todayIncomeNum = 0;
  std::map<int64_t, Ref<GoldEggFlow>> _flowMap;
  std::vector<Ref<GoldEggFlow>> _showFlowList;
};
