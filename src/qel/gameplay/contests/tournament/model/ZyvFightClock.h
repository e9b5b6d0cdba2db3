#pragma once

#include "qel/gameplay/contests/tournament/model/ZyvFight.h"

namespace kTimeStatus {
enum : int { kApply, kPreEmbattle, kPreNoEmbattle, kFighting, kEnd };
}

// Where a heat stands at one moment of the server's time.
class ZyvFightClock {
 public:
  struct RemainTime {
    int64_t seconds = 0;
    std::string text;
  };
  struct DayCountdown {
    std::string_view textId;
    int64_t seconds = 0;
  };

  ZyvFightClock(const ZyvFight& heat, int64_t now) : _heat(heat), _now(now) {}

  // In the very second in which the status changes, the earlier one still holds.
  int getCurRoundTimeStatus() const;
  // Returns the time until the teams lock or until the fight begins. For other statuses it is 0.
  RemainTime getRemainTime(int timeStatus) const;
  // Returns the seconds until the first round, or std::nullopt once it has begun or before the game day begins.
  std::optional<int64_t> getStartRemainTime() const;
  // Returns the countdown to what comes next: the end of applying, the first round, the end of the heat's show, or the
  // next day. Returns std::nullopt in the very second in which one of them comes.
  std::optional<DayCountdown> getDayCountdown() const;
  // True if the player can take a box. The box of the round that is being fought doesn't count.
  bool hasClaimableBox() const;

 private:
  int64_t getSecondOfDay() const;

  const ZyvFight& _heat;
  int64_t _now;
};
