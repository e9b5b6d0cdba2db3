#pragma once

#include <map>

#include "foundation/EventType.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/events/activity/play/betting/BattleGuessRecord.h"

// A fight is to be watched: {`courses`}. Afterwards the way leads back to the bets.
DEFINE_EVENT(EVT_BATTLEGUESS_WATCH);

class ActivitySystem;

// Bets on the day's battles of others.
class BattleGuessActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  // Where a replay leads that was opened from the event's screen; home once the event is over.
  static Value getWayBack(const ActivitySystem& activities);

  // Empty until the event was asked for that day.
  const std::vector<BattleGuessRecord>& getBattles() const { return _battles; }
  const BattleGuessTime* findBet(const BattleGuessRecord& battle) const;
  // Right bets today.
  int getWinTimes() const { return _winTimes; }

  int64_t getLeastCoins() const { return getActivityConfig()["leastCoins"].asInt(); }
  int64_t getMostCoins() const { return getActivityConfig()["mostCoins"].asInt(); }
  // {`times`: right bets in a day, none for a lost one; `translate`, `iconPath`, `reward`}
  const Value& getRewardInfo() const { return getActivityConfig()["rewardInfo"]; }

  // The day's coins wait.
  bool hasRedPoint() const override { return _battles.empty(); }

 private:
  std::vector<BattleGuessRecord> _battles;
  std::map<std::string, BattleGuessTime> _bets;
  int _winTimes = 0;
};
