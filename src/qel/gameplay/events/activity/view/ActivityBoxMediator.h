#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"

// What is in a box of an event: {`rewardId`, `hasGet`, perhaps `tips`}.
class ActivityBoxMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};
