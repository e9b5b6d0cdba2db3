#pragma once

#include <cmath>

#include "qel/rules/ResetUtils.h"

// Which of the player's days it is: 1 from five in the morning on the date of `opening`. Both in server seconds.
inline int64_t countDaysSince(int64_t opening, int64_t now) {
  const int64_t seconds = ResetUtils::toPlayerDay(now) - ResetUtils::getDayZeroTime(opening);
  return static_cast<int64_t>(std::ceil(static_cast<double>(seconds) / 86400));
}
