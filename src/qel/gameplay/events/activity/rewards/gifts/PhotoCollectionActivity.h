#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

// An event that gives the player one photo a day for the albums.
class PhotoCollectionActivity : public BaseActivity {
 public:
  static constexpr const char* kType = "PHOTOS";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override {
    BaseActivity::synchronize(data);
    _received = data["received"].asInt32(_received);
    _receiveTimeMs = data["receiveTime"].asInt(_receiveTimeMs);
  }
  bool hasRedPointAt(int64_t seconds) const override {
    return _received < getTotalDay() && !isShowCountDown(seconds * 1000);
  }

  struct Day {
    // The id of the photo's record in "ArtifactLog".
    std::string rewardId;
    ActivityTaskStatus state;
  };
  std::vector<Day> getList() const {
    std::vector<Day> days;
    for (const Value& photo : getActivityConfig()["photos"].items())
      days.push_back(
          {photo.asText(), std::ssize(days) < _received ? ActivityTaskStatus::kGet : ActivityTaskStatus::kUnfinish});
    return days;
  }
  int getTotalDay() const { return static_cast<int>(getActivityConfig()["photos"].size()); }
  // Returns the pictures that are shown in place of photos that the player doesn't have yet.
  const Value& getBlurredPics() const { return getActivityConfig()["blurredPics"]; }

  // `getReceiveDays` returns the day, counted from 1, whose photo comes next. `getReceiveTime` returns when it can be
  // taken, in milliseconds of the server's clock.
  int getReceiveDays() const { return _received + 1; }
  int64_t getReceiveTime() const { return _receiveTimeMs; }
  bool isShowCountDown(int64_t nowMs) const { return nowMs < _receiveTimeMs; }

 private:
  int _received = 0;
  int64_t _receiveTimeMs = 0;
};
