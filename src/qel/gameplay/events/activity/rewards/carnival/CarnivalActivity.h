#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// An event of several days. Each day has child events as its tabs. The score that their tasks pay leads along a track
// of gifts. Days and the positions of tabs count from 1.
class CarnivalActivity : public BaseActivity {
 public:
  static constexpr const char* kType = "Carnival";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  bool hasRedPoint() const override;

  // Returns the days, each as {`GroupName`}.
  const Value& getGroup() const { return getActivityConfig()["Group"]; }
  std::vector<std::string> getSubactivtyIds(int day) const;
  bool groupActivityHasRedPoint(int day) const;
  bool subActivityHasRedPoint(std::string_view childId) const;

  // Returns the first day with something to claim; if there is none, today, but at most the last day of `getGroup`.
  int getDefaultGroupIndex() const;
  struct Tab {
    int position = 1;
    std::string childId;
  };
  Tab getDefaultActivityIndex(int day) const;

  // The hero and the piece of gear that can be the grand prize; "" if there is none. If there is gear, it is the prize,
  // and the hero isn't.
  std::string getHeroId() const { return getActivityConfig()["HeroId"].asText(); }
  std::string getEquipmentId() const { return getActivityConfig()["EquipmentId"].asText(); }

  std::string getScoreItem() const { return getActivityConfig()["ScoreItem"].asText(); }
  int64_t getRewardCount() const { return _score; }
  // Returns the gifts of the track, each as {`Num`, `Reward`, `Shine`, `Img`}, by rising `Num`, the score that it
  // takes.
  const Value& getRewardList() const { return getActivityConfig()["RewardList"]; }
  bool isScoreRewardReceived(int64_t step) const { return _receivedGifts.has(std::to_string(step)); }
  bool scoreRewardHasRedPoint(int64_t step) const { return step <= _score && !isScoreRewardReceived(step); }

 private:
  int64_t _score = 0;
  Value _receivedGifts;
};
