#pragma once

#include <map>

#include "foundation/EventType.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/events/activity/play/betting/BattleGuessRecord.h"

// Asks to show a recorded battle: {`courses`, as `BattleReplay` takes them}.
DEFINE_EVENT(EVT_BATTLEGUESS_WATCH);

class ActivitySystem;

// The event in which the player bets on the day's battles between other players.
class BattleGuessActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  // Returns where a replay that was opened from the event's screen leads at its end: back to that screen, or home once
  // the event is over.
  static Value getWayBack(const ActivitySystem& activities);

  // Returns the day's battles. They are missing until the game has asked for the event on that day.
  const std::vector<BattleGuessRecord>& getBattles() const { return _battles; }
  const BattleGuessTime* findBet(const BattleGuessRecord& battle) const;
  // Returns how many of today's bets were right.
  int getWinTimes() const { return _winTimes; }

  int64_t getLeastCoins() const { return getActivityConfig()["leastCoins"].asInt(); }
  int64_t getMostCoins() const { return getActivityConfig()["mostCoins"].asInt(); }
  // Returns the rewards, each as {`times`, `translate`, `iconPath`, `reward`}. `times` is how many right bets in a day
  // it takes. The reward for a lost bet has no `times`.
  const Value& getRewardInfo() const { return getActivityConfig()["rewardInfo"]; }

  // True until the player opens the event for the first time today, which brings the day's coins.
  bool hasRedPoint() const override { return _battles.empty(); }

 private:
  std::vector<BattleGuessRecord> _battles;
  std::map<std::string, BattleGuessTime> _bets;
  int _winTimes = 0;
};
