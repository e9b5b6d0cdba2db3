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

  // Each bound belongs to the earlier status.
  int getCurRoundTimeStatus() const;
  // Until the teams lock or the fight begins; 0 for any other status.
  RemainTime getRemainTime(int timeStatus) const;
  // Until the first round. Nothing once it has begun, or before the game day has.
  std::optional<int64_t> getStartRemainTime() const;
  // What the day waits for. Nothing in the very second in which that changes.
  std::optional<DayCountdown> getDayCountdown() const;
  // The box of the round that is being fought doesn't count.
  bool hasClaimableBox() const;

 private:
  int64_t getSecondOfDay() const;

  const ZyvFight& _heat;
  int64_t _now;
};
