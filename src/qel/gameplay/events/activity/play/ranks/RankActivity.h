#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

// An event that rewards places on a leaderboard (its `UI` is then "Task_Rank") or reached scores.
class RankActivity : public BaseActivity {
 public:
  struct Row {
    // The id of the places' band in "RankReward"; "" in the row of a score.
    std::string id;
    // The id of the score's reward in "Reward"; "" in the row of a band.
    std::string reward;
    int64_t score = 0;
    ActivityTaskStatus status = ActivityTaskStatus::kUnfinish;
  };

  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  bool isRanked() const { return getUI() == "Task_Rank"; }
  // Returns the bands from the first place on, or the scores: those that can be claimed first, claimed ones last.
  std::vector<Row> getSortActivityList() const;
  int64_t getSelfData() const;

  int getActivityRankType() const { return getActivityConfig()["rankType"].asInt32(); }
  // Returns the sub id of the leaderboard that the event shows: the number of the event's run, or "" while that is one
  // of the game's permanent leaderboards.
  std::string getRankSubId() const;
  // Returns when the ranking closes, in milliseconds of the server's clock. After that the event only shows the result.
  int64_t getShowEndTime() const { return getActivityConfig()["showEndTime"].asInt(getEndTime()); }
  std::string_view getActivityType() const { return getActivityConfig()["type"].text(); }

  // The following return keys of texts.
  std::string_view getTitleDesc() const { return getActivityConfig()["titleDesc"].text(); }
  std::string_view getCellDesc() const { return getActivityConfig()["cellDesc"].text(); }
  const Value& getActivityRuleType() const { return getActivityConfig()["rules"]; }

  bool hasRedPoint() const override;

 private:
  int64_t _selfData = 0;
  Value _taken;
};
