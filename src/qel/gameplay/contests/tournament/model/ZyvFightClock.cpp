/*
 * Works out the phase of a round and the countdowns of the day from a heat and one fixed moment.
 * Two time scales are in use: the round's bounds are compared with the moment itself, the daily
 * schedule with its second of the day. The heat is held by reference, so it must outlive the
 * clock.
 */
#include "qel/gameplay/contests/tournament/model/ZyvFightClock.h"

#include <algorithm>

#include "foundation/TimeUtil.h"

namespace {

constexpr int64_t kHourSeconds = 3600;
constexpr int64_t kDaySeconds = 24 * kHourSeconds;
constexpr int64_t kDawnSecond = kGameDay.hour * kHourSeconds;

// Each status lasts until its bound. Keep the bounds in order of time, since the first one not yet
// passed decides.
constexpr std::pair<const char*, int> kStatusUntil[] = {
    {"startTime", kTimeStatus::kApply},
    {"stopFormTime", kTimeStatus::kPreEmbattle},
    {"beginFightTime", kTimeStatus::kPreNoEmbattle},
    {"endTime", kTimeStatus::kFighting},
};

}  // namespace

int ZyvFightClock::getCurRoundTimeStatus() const {
  const Value& times = _heat.getCurStageTimeInfo();
  // If any bound is missing, the round counts as ended.
  const bool isWhole = std::ranges::all_of(kStatusUntil, [&](const auto& bound) { return times.has(bound.first); });
  if (_heat.getRound() == ZyvFight::kShowRound || !isWhole) return kTimeStatus::kEnd;
  for (const auto& [bound, status] : kStatusUntil) {
    // With bounds 100, 200, 230 and 300, second 200 still gives `kPreEmbattle` and 201 gives
    // `kPreNoEmbattle`.
    if (_now <= times[bound].asInt()) return status;
  }
  return kTimeStatus::kEnd;
}

ZyvFightClock::RemainTime ZyvFightClock::getRemainTime(int timeStatus) const {
  const Value& times = _heat.getCurStageTimeInfo();
  int64_t seconds = 0;
  // A missing bound falls back to the present moment and so gives 0. Pass the present status, as a
  // bound already passed gives a negative number.
  if (timeStatus == kTimeStatus::kPreEmbattle) seconds = times["stopFormTime"].asInt(_now) - _now;
  if (timeStatus == kTimeStatus::kPreNoEmbattle) seconds = times["beginFightTime"].asInt(_now) - _now;
  return {seconds, TimeUtil::formatTime(seconds < kHourSeconds ? "${MM}:${SS}" : "${HH}:${MM}:${SS}", seconds)};
}

std::optional<int64_t> ZyvFightClock::getStartRemainTime() const {
  const int64_t now = getSecondOfDay();
  const int64_t start = TimeUtil::getSecByString(_heat.getApplyEndTime()) + _heat.getMatchStartTime();
  if (now < kDawnSecond || now >= start) return std::nullopt;
  return start - now;
}

std::optional<ZyvFightClock::DayCountdown> ZyvFightClock::getDayCountdown() const {
  const int64_t now = getSecondOfDay();
  const int64_t applyEnd = TimeUtil::getSecByString(_heat.getApplyEndTime());
  const int64_t start = applyEnd + _heat.getMatchStartTime();
  const int64_t showEnd = applyEnd + TimeUtil::getSecByString(_heat.getRankShowTime());
  if (now < kDawnSecond) return DayCountdown{"ZyvFight_Text77", kDawnSecond - now};
  // Counts through midnight: if the game day began at 18000, second 82800 would give 3600 + 18000
  // = 21600. After midnight the branch above carries on from there.
  if (now > showEnd) return DayCountdown{"ZyvFight_Text77", kDaySeconds - now + kDawnSecond};
  // Both comparisons are strict here and below, so a second that equals a bound falls through to
  // `std::nullopt`.
  if (kDawnSecond < now && now < applyEnd) return DayCountdown{"ZyvFight_Text73", applyEnd - now};
  if (applyEnd < now && now < start) return DayCountdown{"ZyvFight_Text74", start - now};
  if (start < now && now < showEnd) return DayCountdown{"ZyvFight_Text76", showEnd - now};
  return std::nullopt;
}

bool ZyvFightClock::hasClaimableBox() const {
  const bool isFighting = getCurRoundTimeStatus() == kTimeStatus::kFighting;
  return std::ranges::any_of(_heat.getRivalsInfo(), [&](const auto& entry) {
    const auto& [round, match] = entry;
    // While round 4 is being fought, its box is passed over but one from round 3 still counts.
    return match.hasBox() && !(isFighting && round == _heat.getRound());
  });
}

int64_t ZyvFightClock::getSecondOfDay() const { return TimeUtil::parseGMTTime(_now) % kDaySeconds; }
