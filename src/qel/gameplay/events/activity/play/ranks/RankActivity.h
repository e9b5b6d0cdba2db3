#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

// An event that pays by a place on a leaderboard (its `UI` is "Task_Rank"), or for reaching scores.
class RankActivity : public BaseActivity {
 public:
  struct Row {
    // A band of "RankReward",
    std::string id;
    // or the record of "Reward" that a score earns.
    std::string reward;
    int64_t score = 0;
    ActivityTaskStatus status = ActivityTaskStatus::kUnfinish;
  };

  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  bool isRanked() const { return getUI() == "Task_Rank"; }
  // Bands from the first place on; scores that can be claimed first, claimed ones last.
  std::vector<Row> getSortActivityList() const;
  int64_t getSelfData() const;

  int getActivityRankType() const { return getActivityConfig()["rankType"].asInt32(); }
  // Of the board that counts now: the run's own, or a lasting one until its result is kept.
  std::string getRankSubId() const;
  // Server milliseconds. From then on it only shows the result.
  int64_t getShowEndTime() const { return getActivityConfig()["showEndTime"].asInt(getEndTime()); }
  std::string_view getActivityType() const { return getActivityConfig()["type"].text(); }

  // Keys of texts.
  std::string_view getTitleDesc() const { return getActivityConfig()["titleDesc"].text(); }
  std::string_view getCellDesc() const { return getActivityConfig()["cellDesc"].text(); }
  const Value& getActivityRuleType() const { return getActivityConfig()["rules"]; }

  bool hasRedPoint() const override;

 private:
  int64_t _selfData = 0;
  Value _taken;
};
