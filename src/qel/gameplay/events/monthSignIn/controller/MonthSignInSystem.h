#pragma once

#include <string>

#include "qel/gameplay/events/monthSignIn/model/MonthSignIn.h"
#include "vosk/Actor.h"

class DevelopSystem;
class MonthSignInService;
class Membership;

// One reward for each day of the month on which the player signs in, twice as much for members or from a VIP
// level on, and more for many days. The month changes at five in the morning.
class MonthSignInSystem : public Actor {
 public:
  const MonthSignIn& getMonthSignModel() const { return *_model; }

  std::string getYear() const;
  std::string getMonth() const;
  // The month's record in "MonthCheckIn"; nothing when there is none.
  const Value& getDailyInfoList() const;
  // One entry a day; none when the table has too few for this month.
  Value getRewardList() const;
  std::string getPortraitId() const { return getDailyInfoList()["MonthHero"].asText(); }
  // From which VIP level the day counts double; 0 for never, and in months that double for members.
  int getDoubleVipLevel(int day) const;

  // His first in the town, if that was this month, else 1. Earlier presents were never his.
  int getFirstDay() const;
  int getCurSignInDay() const { return _model->getToday(); }
  bool todaySignInOver() const { return _model->getStatus(getCurSignInDay()) != SignInStatus::kOpen; }
  // Whether the second half of today's reward is open, and the player may have it.
  bool checkVipReward() const;
  bool checkMemberReward() const;
  bool canSignIn() const { return !todaySignInOver() || checkVipReward() || checkMemberReward(); }
  // The next reward for many days, {`Days`, `Reward`}; nothing when all are taken.
  const Value& getAccRewardInfo() const;
  bool canTakeAccReward() const;

  // Tells by EVT_MONTHSIGNIN_RECEIVE_REWARD_SUC.
  void requestGetDailyReward();
  void requestGetAccReward(Callback<void(const Value& rewards)> callback);
  // Asks for the state of today.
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
