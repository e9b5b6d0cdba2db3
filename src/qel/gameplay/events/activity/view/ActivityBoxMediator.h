#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"

// The popup that shows what is in an event's box. Takes {`rewardId`, `hasGet`, perhaps `tips`}.
class ActivityBoxMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};
