#pragma once

#include "foundation/Value.h"
#include "qel/assets/popups/BaseRewardBoxMediator.h"

// What the pre-season's daily gift holds: {`rewardId`, `tips`, `hasGet`}.
class BeautyPageantDailyRewardMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};
