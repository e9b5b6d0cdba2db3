#pragma once

#include <cstdint>
#include <optional>

namespace tournament {

inline constexpr int kPreliminaryRounds = 10;
inline constexpr int kFinalRounds = 3;
inline constexpr int kLastRound = kPreliminaryRounds + kFinalRounds;
// The number of the round after the final, while the champion is on show.
inline constexpr int kShowRound = kLastRound + 1;
// Seconds from the end of applying until the first round begins, and until the heat is no longer on show.
inline constexpr int kFirstRoundDelaySeconds = 60;
inline constexpr int kDisplaySeconds = 30 * 60;

struct RoundTimes {
  int64_t startTime = 0;
  int64_t stopFormTime = 0;  // teams lock
  int64_t fightTime = 0;
  int64_t endTime = 0;  // results are told
};

// The times of a heat, in seconds of the server's clock. All follow from the time at which applying ends.
class HeatSchedule {
 public:
  explicit HeatSchedule(int64_t applyEnd) : _applyEnd(applyEnd) {}

  // Returns the next heat of the day that began at `dayStart`. There is one every quarter of an hour, as long as its
  // show ends on the same day.
  static std::optional<HeatSchedule> findNext(int64_t dayStart, int64_t time);

  int64_t getApplyEnd() const { return _applyEnd; }
  // Returns the times of a round, from 1 to `kLastRound`.
  RoundTimes getTimes(int round) const;
  // Returns the current round, or 0 while players can apply. A round is current as soon as the one before it has ended.
  int getRoundAt(int64_t time) const;
  // Returns how many rounds, from the first, have locked teams.
  int countLockedAt(int64_t time) const;

 private:
  int64_t _applyEnd;
};

}  // namespace tournament
