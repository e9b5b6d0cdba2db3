#pragma once

#include <optional>
#include <string>

#include "foundation/TimeUtil.h"
#include "foundation/Value.h"

// When counters start over. Times are server seconds. Days are those of the server's calendar, from midnight; for the
// player's day see `toPlayerDay`.
namespace ResetUtils {

// Returns the next time at or after `now` that a record names: {`resetMode`: "DAY", "WEEK" or "MONTH", `resetDate`:
// days of the week (from 1, Monday) or of the month, `resetTime`: clock texts, rising}. Returns std::nullopt for other
// modes, and if no day of the next two months fits.
std::optional<int64_t> getNextRefreshTime(int64_t now, const Value& record);

// Returns a time whose date is that of the player's day, which begins at five in the morning: at 04:59 it is still
// yesterday's.
constexpr int64_t toPlayerDay(int64_t time) { return time - kGameDay.hour * 3600; }

int64_t getDayZeroTime(int64_t time);
// Returns the day of the week: 1 is Monday, 7 is Sunday.
int getWeek(int64_t time);
// These return texts such as "2026", "03" and "09".
std::string getYear(int64_t time);
std::string getMonth(int64_t time);
std::string getDayThisMonth(int64_t time);
// Returns the number of days in the month of that time.
int getTotalDayThisMonth(int64_t time);

}  // namespace ResetUtils
