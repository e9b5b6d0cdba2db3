#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"
#include "qel/gameplay/shared/popups/BuyTimesMediator.h"

class ActivitySystem;
class StageActivity;

// The shared report of a won fight, with the score of an event's stage. {`data`: the answer, `actInfo`}
class StageActivityWinMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;
};

// More sweep tickets. {`activity`, `fromWipe`}; after a purchase for a sweep it closes with {`gotoWipe`}.
class StageActivityBuyTicketsMediator : public BuyTimesMediator {
 public:
  // Sweeps at once if he has so many tickets, else after he has bought any.
  static void provide(Injectable& screen, StageActivity& activity, int64_t tickets, Callback<void()> sweep);

 protected:
  BuyTimes makeContent(const Value& data) override;

 private:
  Inject<ActivitySystem> _activitySystem{this};
};
