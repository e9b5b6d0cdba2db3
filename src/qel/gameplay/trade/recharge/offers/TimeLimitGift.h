#pragma once

#include <map>
#include <optional>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// A gift for money, so often inside a window of its own. It has a record of "Activity", which names one of
// "TimePurchase". Times are server milliseconds.
class TimeLimitGift : public Object {
 public:
  // The first data; later ones leave id and limit alone.
  void synchronizeModel(const Value& data, std::string_view id = {});
  void updateModel(const Value& data);
  // Narrows the window; an end of 0 stays.
  void updateBeginAndEndTime(std::optional<int64_t> beginTime, std::optional<int64_t> endTime);

  const std::string& getId() const { return _id; }
  const Value& getActivityConfig() const;
  const Value& getTimePurchaseConfig() const;
  // Its record of "Reward".
  const Value& getReward() const;
  // The key of its name.
  std::string_view getGiftName() const;

  int64_t getOpenTs() const { return _openTs; }
  int64_t getFinishTs() const { return _finishTs; }
  int64_t getBuyTimesLimit() const { return _buyTimesLimit; }
  int64_t getSoldTime() const;
  bool isTimeOver() const;
  // The window's start plays no part.
  bool getSoldOutSta() const { return getSoldTime() >= _buyTimesLimit || isTimeOver(); }

 private:
  std::string _id;
  std::map<std::string, int64_t, std::less<>> _buyTimes;
  int64_t _openTs = 0, _finishTs = 0, _buyTimesLimit = 0;
};

// The event "TimePurchase": the gifts whose windows run.
class TimePurchaseActivity : public BaseActivity {
 public:
  static constexpr const char* kId = "TimePurchase";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  const std::vector<Ref<TimeLimitGift>>& getGiftList() const { return _gifts; }
  // One whose window has ended since the server last told; else nothing.
  Ref<TimeLimitGift> getTimeOverGift() const;
  // Also without any gift.
  bool getSoldOutSta() const;

 private:
  std::vector<Ref<TimeLimitGift>> _gifts;
};
