#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"

// The popup that shows what is in a box, and how many draws are still missing for it. Opens with {`boxData`,
// `recruitTimes`}.
class RecruitHeroBoxDetailMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};
