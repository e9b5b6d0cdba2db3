#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"
#include "qel/gameplay/shared/popups/BuyTimesMediator.h"

class ActivitySystem;
class StageActivity;

// The report of a won battle, with the score in an event's stage. Takes the report from `toPopupData`, and {`data`: the
// server's answer}.
class StageActivityWinMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;
};

// The popup that sells sweep tickets. Takes {`activity`, `fromWipe`: true if a sweep waits for the tickets}. After a
// purchase it closes with {`gotoWipe`: the same value}.
class StageActivityBuyTicketsMediator : public BuyTimesMediator {
 public:
  // Runs `sweep` at once if the player has that many tickets, else after the player has bought some.
  static void provide(Injectable& screen, StageActivity& activity, int64_t tickets, Callback<void()> sweep);

 protected:
  BuyTimes makeContent(const Value& data) override;

 private:
  Inject<ActivitySystem> _activitySystem{this};
};
