#pragma once

#include <string>

#include "qel/gameplay/events/monthSignIn/model/MonthSignIn.h"
#include "vosk/Actor.h"

class DevelopSystem;
class MonthSignInService;
class Membership;

// The rewards for signing in: one for each day on which the player does so, and further ones for many such days. Some
// of the daily ones are doubled for members or from a VIP level on. The month changes at five in the morning.
class MonthSignInSystem : public Actor {
 public:
  const MonthSignIn& getMonthSignModel() const { return *_model; }

  std::string getYear() const;
  std::string getMonth() const;
  // Returns the month's record of "MonthCheckIn"; `Value()` if there is none.
  const Value& getDailyInfoList() const;
  // Returns one reward for each day of the month; an empty list if the table has too few.
  Value getRewardList() const;
  std::string getPortraitId() const { return getDailyInfoList()["MonthHero"].asText(); }
  // Returns the VIP level from which the day's reward is doubled; 0 for never, and in months that double for members.
  int getDoubleVipLevel(int day) const;

  // Returns the day on which the player joined the server, if that was this month; else 1. The calendar shows no
  // rewards for earlier days.
  int getFirstDay() const;
  int getCurSignInDay() const { return _model->getToday(); }
  bool todaySignInOver() const { return _model->getStatus(getCurSignInDay()) != SignInStatus::kOpen; }
  // True if the player can take the second half of today's doubled reward, because of the VIP level or as a member.
  bool checkVipReward() const;
  bool checkMemberReward() const;
  bool canSignIn() const { return !todaySignInOver() || checkVipReward() || checkMemberReward(); }
  // Returns the next reward for many days, {`Days`, `Reward`}; `Value()` if all are taken.
  const Value& getAccRewardInfo() const;
  bool canTakeAccReward() const;

  // Takes today's reward. Dispatches EVT_MONTHSIGNIN_RECEIVE_REWARD_SUC.
  void requestGetDailyReward();
  void requestGetAccReward(Callback<void(const Value& rewards)> callback);
  // Has the server bring the player's month up to date.
  void requestEnterSignIn(Callback<void()> callback);

  bool hasRedPoint() override { return canSignIn() || canTakeAccReward(); }
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  bool isMember() const;
  bool isDoubleOpen() const { return _model->getStatus(getCurSignInDay()) == SignInStatus::kDoubleOpen; }

  Inject<DevelopSystem> _developSystem{this};
  Inject<MonthSignInService> _service{this};
  Inject<Membership> _membership{this};
  Ref<MonthSignIn> _model = make<MonthSignIn>();
};
