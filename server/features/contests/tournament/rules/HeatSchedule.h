#pragma once

#include <cstdint>
#include <optional>

namespace tournament {

inline constexpr int kPreliminaryRounds = 10;
inline constexpr int kFinalRounds = 3;
inline constexpr int kLastRound = kPreliminaryRounds + kFinalRounds;
// What counts as the round once the champion stands.
inline constexpr int kShowRound = kLastRound + 1;
// Both from the apply end.
inline constexpr int kFirstRoundDelaySeconds = 60;
inline constexpr int kDisplaySeconds = 30 * 60;

struct RoundTimes {
  int64_t startTime = 0;
  int64_t stopFormTime = 0;  // teams lock
  int64_t fightTime = 0;
  int64_t endTime = 0;  // results are told
};

// All times of a heat, in seconds. They follow from the moment at which applying ends.
class HeatSchedule {
 public:
  explicit HeatSchedule(int64_t applyEnd) : _applyEnd(applyEnd) {}

  // The next heat of the day that began at `dayStart`: one every quarter of an hour, while its display fits in.
  static std::optional<HeatSchedule> findNext(int64_t dayStart, int64_t time);

  int64_t getApplyEnd() const { return _applyEnd; }
  // Rounds count from 1 to `kLastRound`.
  RoundTimes getTimes(int round) const;
  // 0 while applying. A round is the current one from the end of the one before.
  int getRoundAt(int64_t time) const;
  // How many rounds, from the first, take no more changes of team.
  int countLockedAt(int64_t time) const;

 private:
  int64_t _applyEnd;
};

}  // namespace tournament
