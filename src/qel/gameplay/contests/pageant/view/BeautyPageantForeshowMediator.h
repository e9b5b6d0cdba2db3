#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/view/parts/BeautyPageantScreen.h"

class RedPoint;

// The screen before the first vote: its countdown, the rounds' dates and a daily gift. It closes when the contest
// begins.
class BeautyPageantForeshowMediator : public BeautyPageantScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;

 protected:
  void refreshView() override;

 private:
  void showRounds();
  void showCountdown();
  void tick();
  void follow(const std::string& url);
  void onClickReward();
  void onClickRule();
  void onClickShop();
  void onClickTask();

  RedPoint* _rewardDot = nullptr;
  int _timer = 0;
};
