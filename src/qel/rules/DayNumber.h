#pragma once

#include <cmath>

#include "qel/rules/ResetUtils.h"

// Returns the number of the player's day at `now`. Day 1 begins right after five in the morning on the date of
// `opening`; until then the number is 0 or less. Both times are server seconds.
inline int64_t countDaysSince(int64_t opening, int64_t now) {
  const int64_t seconds = ResetUtils::toPlayerDay(now) - ResetUtils::getDayZeroTime(opening);
  return static_cast<int64_t>(std::ceil(static_cast<double>(seconds) / 86400));
}
