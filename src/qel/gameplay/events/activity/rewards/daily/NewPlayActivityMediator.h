#pragma once

#include "qel/gameplay/events/activity/rewards/daily/NewPlayActivity.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

// The page of the newcomer's wishes: a jar of stars, and the tiers that they reach.
class NewPlayActivityMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/rewards/jar.csb";
  void setupView(const Setup& setup) override;

 private:
  void layTiers();
  void refresh();
  // Those that it lacks; they fall in unless the page has just opened.
  void addStars(bool areFalling);
  std::string_view describeWaiting() const;
};
