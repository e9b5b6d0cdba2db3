#pragma once

#include <map>
#include <optional>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// A gift that is sold for money during a limited time, up to a number of purchases. It has a record of "Activity",
// which names one of "TimePurchase". Times are in milliseconds of server time.
class TimeLimitGift : public Object {
 public:
  // `synchronizeModel` also sets the gift's id and its limit, which `updateModel` leaves as they are.
  void synchronizeModel(const Value& data, std::string_view id = {});
  void updateModel(const Value& data);
  // Narrows the time in which the gift is sold. A begin or an end of 0, which the server hasn't sent yet, stays 0.
  void updateBeginAndEndTime(std::optional<int64_t> beginTime, std::optional<int64_t> endTime);

  const std::string& getId() const { return _id; }
  const Value& getActivityConfig() const;
  const Value& getTimePurchaseConfig() const;
  // Returns the gift's record of "Reward".
  const Value& getReward() const;
  // Returns the key of the text with the gift's name.
  std::string_view getGiftName() const;

  int64_t getOpenTs() const { return _openTs; }
  int64_t getFinishTs() const { return _finishTs; }
  int64_t getBuyTimesLimit() const { return _buyTimesLimit; }
  int64_t getSoldTime() const;
  bool isTimeOver() const;
  // True if the player can't buy the gift any more. Doesn't check whether its time has begun.
  bool getSoldOutSta() const { return getSoldTime() >= _buyTimesLimit || isTimeOver(); }

 private:
  std::string _id;
  std::map<std::string, int64_t, std::less<>> _buyTimes;
  int64_t _openTs = 0, _finishTs = 0, _buyTimesLimit = 0;
};

// The event that sells time-limited gifts.
class TimePurchaseActivity : public BaseActivity {
 public:
  static constexpr const char* kId = "TimePurchase";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  const std::vector<Ref<TimeLimitGift>>& getGiftList() const { return _gifts; }
  // Returns a gift whose time is over, or null if there is none.
  Ref<TimeLimitGift> getTimeOverGift() const;
  // True if no gift can be bought any more, or if there is none.
  bool getSoldOutSta() const;

 private:
  std::vector<Ref<TimeLimitGift>> _gifts;
};
