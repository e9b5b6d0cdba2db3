#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"

// What is in a chest of the day: {`liveness`, `rewardId`, `hasGet`, `descId`: a text with ${num}}.
class TaskBoxMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};
