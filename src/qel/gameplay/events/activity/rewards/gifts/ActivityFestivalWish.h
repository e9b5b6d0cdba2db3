#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

enum class WishActStatus { none = 0, canGet = 1, received = 2 };

// The festival wish: the player chooses one gift of a list, and claims it from the claim time on.
class ActivityFestivalWish : public BaseActivity {
 public:
  static constexpr const char* kType = "WISH";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  // True before the claim time while no gift is chosen, and after it while the chosen gift isn't claimed.
  bool hasRedPointAt(int64_t seconds) const override {
    return seconds < getClaimTime() ? _chooseIndex == 0 : _receiveStatus == WishActStatus::canGet;
  }

  // Returns the gifts, each as {`Show_Reward`, `Show_Name`, `Show_Desc`}.
  const Value& getActivityShowList() const { return getActivityConfig()["Show_List"]; }
  const Value& getActivityReceiveRewardTime() const { return getActivityConfig()["ReceiveRewardStart"]; }
  // Returns the claim time in seconds of the server's clock. A text without six groups of digits gives 0, as if the
  // time had come.
  int64_t getClaimTime() const;
  // Returns the position of the chosen gift, counted from 1; 0 if none is chosen.
  int getChooseIndex() const { return _chooseIndex; }
  WishActStatus getReceiveStatus() const { return _receiveStatus; }

 private:
  int _chooseIndex = 0;
  WishActStatus _receiveStatus = WishActStatus::none;
};
