#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"

// What is in a box for draws, and how many are missing: {`boxData`, `recruitTimes`}.
class RecruitHeroBoxDetailMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};
