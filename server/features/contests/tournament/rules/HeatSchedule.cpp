#include "server/features/contests/tournament/rules/HeatSchedule.h"

namespace tournament {
namespace {

// When things happen in a round, in seconds from its start.
struct RoundPace {
  int lock;
  int fight;
  int end;
  int nextRound;
};

constexpr int kHeatIntervalSeconds = 15 * 60;
constexpr int kTournamentDaySeconds = 24 * 3600;
constexpr RoundPace kPreliminaryPace{.lock = 35, .fight = 40, .end = 55, .nextRound = 60};
constexpr RoundPace kFinalPace{.lock = 80, .fight = 90, .end = 115, .nextRound = 120};

const RoundPace& paceOf(int round) { return round <= kPreliminaryRounds ? kPreliminaryPace : kFinalPace; }

}  // namespace

std::optional<HeatSchedule> HeatSchedule::findNext(int64_t dayStart, int64_t time) {
  const int64_t secondOfDay = ((time - dayStart) / kHeatIntervalSeconds + 1) * kHeatIntervalSeconds;
  if (secondOfDay + kDisplaySeconds > kTournamentDaySeconds) return std::nullopt;
  return HeatSchedule(dayStart + secondOfDay);
}

RoundTimes HeatSchedule::getTimes(int round) const {
  int64_t start = _applyEnd + kFirstRoundDelaySeconds;
  for (int earlier = 1; earlier < round; ++earlier) start += paceOf(earlier).nextRound;
  const RoundPace& pace = paceOf(round);
  return {start, start + pace.lock, start + pace.fight, start + pace.end};
}

int HeatSchedule::getRoundAt(int64_t time) const {
  if (time < _applyEnd) return 0;
  int round = 1;
  while (round <= kLastRound && time >= getTimes(round).endTime) ++round;
  return round;
}

int HeatSchedule::countLockedAt(int64_t time) const {
  int locked = 0;
  while (locked < kLastRound && time >= getTimes(locked + 1).stopFormTime) ++locked;
  return locked;
}

}  // namespace tournament
