#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"

// The popup that shows what is in one of the day's chests. Opens with {`liveness`, `rewardId`, `hasGet`, `descId`: the
// key of a text with ${num}}.
class TaskBoxMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};
