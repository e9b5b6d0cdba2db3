#pragma once

#include <optional>
#include <string>

#include "foundation/TimeUtil.h"
#include "foundation/Value.h"

// When counters start over. Times are server seconds; days begin at midnight on the server's calendar unless
// the record says a time.
namespace ResetUtils {

// The next time at or after `now` of a record {`resetMode`: "DAY", "WEEK" or "MONTH", `resetDate`: days,
// `resetTime`: clock texts, rising}. Nothing for other modes, and when no day of the next two months fits.
std::optional<int64_t> getNextRefreshTime(int64_t now, const Value& record);

// A time whose date is the player's day: at 04:59 that is still yesterday.
constexpr int64_t toPlayerDay(int64_t time) { return time - kGameDay.hour * 3600; }

int64_t getDayZeroTime(int64_t time);
// 1 is Monday, 7 is Sunday.
int getWeek(int64_t time);
// "2026", "03", "09"
std::string getYear(int64_t time);
std::string getMonth(int64_t time);
std::string getDayThisMonth(int64_t time);
int getTotalDayThisMonth(int64_t time);

}  // namespace ResetUtils
