#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

enum class WishActStatus { none = 0, canGet = 1, received = 2 };

// The festival wish: one gift of a list, chosen before the claim time and claimed from then on.
class ActivityFestivalWish : public BaseActivity {
 public:
  static constexpr const char* kType = "WISH";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  // While he has to choose, and then while he may claim.
  bool hasRedPointAt(int64_t seconds) const override {
    return seconds < getClaimTime() ? _chooseIndex == 0 : _receiveStatus == WishActStatus::canGet;
  }

  // Each {`Show_Reward`, `Show_Name`, `Show_Desc`}.
  const Value& getActivityShowList() const { return getActivityConfig()["Show_List"]; }
  const Value& getActivityReceiveRewardTime() const { return getActivityConfig()["ReceiveRewardStart"]; }
  // That text in seconds; 0, which has passed, unless it holds six groups of digits.
  int64_t getClaimTime() const;
  // From 1; 0 for none.
  int getChooseIndex() const { return _chooseIndex; }
  WishActStatus getReceiveStatus() const { return _receiveStatus; }

 private:
  int _chooseIndex = 0;
  WishActStatus _receiveStatus = WishActStatus::none;
};
