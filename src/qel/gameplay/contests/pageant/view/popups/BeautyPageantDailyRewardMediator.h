#pragma once

#include "foundation/Value.h"
#include "qel/assets/popups/BaseRewardBoxMediator.h"

// What the pre-season's daily gift holds: {`rewardId`, `tips`: the text below, `hasGet`: true if the gift was taken}.
class BeautyPageantDailyRewardMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};
