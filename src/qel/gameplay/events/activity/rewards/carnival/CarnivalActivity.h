#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// An event of several days, each with child events as its tabs, and a track of gifts for the score that their tasks
// pay. Days and tab positions count from 1.
class CarnivalActivity : public BaseActivity {
 public:
  static constexpr const char* kType = "Carnival";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  bool hasRedPoint() const override;

  // The days, each {`GroupName`}.
  const Value& getGroup() const { return getActivityConfig()["Group"]; }
  std::vector<std::string> getSubactivtyIds(int day) const;
  bool groupActivityHasRedPoint(int day) const;
  bool subActivityHasRedPoint(std::string_view childId) const;

  // The first with something to claim, else today's first.
  int getDefaultGroupIndex() const;
  struct Tab {
    int position = 1;
    std::string childId;
  };
  Tab getDefaultActivityIndex(int day) const;

  // The grand prize; either may be empty.
  std::string getHeroId() const { return getActivityConfig()["HeroId"].asText(); }
  std::string getEquipmentId() const { return getActivityConfig()["EquipmentId"].asText(); }

  std::string getScoreItem() const { return getActivityConfig()["ScoreItem"].asText(); }
  int64_t getRewardCount() const { return _score; }
  // Each {`Num`, `Reward`, `Shine`, `Img`}, by rising `Num`.
  const Value& getRewardList() const { return getActivityConfig()["RewardList"]; }
  bool isScoreRewardReceived(int64_t step) const { return _receivedGifts.has(std::to_string(step)); }
  bool scoreRewardHasRedPoint(int64_t step) const { return step <= _score && !isScoreRewardReceived(step); }

 private:
  int64_t _score = 0;
  Value _receivedGifts;
};
