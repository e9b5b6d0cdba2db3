#pragma once

#include <string>

#include "qel/base/view/QelAreaViewMediator.h"

class DevelopSystem;
class MonthSignInSystem;

// The sign-in screen: the month as a calendar of rewards. A tap on today's reward takes it.
class MonthSignInMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void refresh();
  void showHero();
  void showDay(Node* cell, int day, const Value& reward);
  void showNextAccReward();
  void onClickDay(int day);
  void onClickAccReward();
  void onClickShare();
  void onRewarded(const Event& event);
  void askForToday();

  Inject<DevelopSystem> _developSystem{this};
  Inject<MonthSignInSystem> _signInSystem{this};

  std::string _heroId;
};
