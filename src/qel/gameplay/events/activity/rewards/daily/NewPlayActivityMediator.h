#pragma once

#include "qel/gameplay/events/activity/rewards/daily/NewPlayActivity.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

// The page of the newcomer's jar: the jar with its stars, and the tiers of the reward.
class NewPlayActivityMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/rewards/jar.csb";
  void setupView(const Setup& setup) override;

 private:
  void layTiers();
  void refresh();
  // Adds the stars that the jar lacks. With `areFalling` they fall into it.
  void addStars(bool areFalling);
  std::string_view describeWaiting() const;
};
