#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "foundation/Value.h"

// A date and time of day on some calendar.
struct DateTime {
  int year = 1970, month = 1, day = 1;
  int hour = 0, min = 0, sec = 0;
  // 1 is Sunday, 7 is Saturday.
  int wday = 5;
};

// When a day begins.
struct DayStart {
  int hour = 0, min = 0, sec = 0;
};
// The game day changes at five in the morning.
inline constexpr DayStart kGameDay{5, 0, 0};

// Dates, clocks and countdowns. Times are seconds since the epoch.
namespace TimeUtil {

// By how many seconds the server's calendar is ahead of UTC. A server tells its own at the login.
inline constexpr int kUsualOffset = 8 * 3600;
void setServerOffset(int seconds);
int getServerOffset();
// The device's, as it is now.
int getDeviceOffset();

// On the server's calendar.
bool isSameDay(int64_t a, int64_t b, DayStart start = {});

DateTime remoteDate(int64_t seconds);
// With the format signs of the C function `strftime`: "%Y-%m-%d %H:%M:%S".
std::string remoteDate(const char* format, int64_t seconds);
int64_t remoteTime(const DateTime& date);

// The same for what a player reads; his clock is the server's.
DateTime localDate(int64_t seconds);
std::string localDate(const char* format, int64_t seconds);
int64_t localTime(const DateTime& date);

// The template with "${D}", "${H}", "${M}", "${S}" filled from a duration, "${HH}" and the like with two
// digits. A unit that the template leaves out is carried into the next smaller one: "${S}" alone gives
// all the seconds.
std::string formatTime(std::string_view text, int64_t seconds);
// The parts of a duration by the same names, as parameters for a text.
Value timeToCountdown(int64_t seconds);

// "18:30" or "18:30:15"; what can't be read counts as 0.
DateTime parseTime(std::string_view clock, DateTime date = {});
// "2026-12-20 18:30:15"
DateTime parseDateTime(std::string_view text);
// Seconds since the start of the day.
int64_t getSecByString(std::string_view clock);
// Whether the server's time of day lies between the two clock texts; a span may go past midnight.
bool isTimeInScope(int64_t seconds, std::string_view start, std::string_view end);
// Seconds whose remainder by a day is the server's time of day.
int64_t parseGMTTime(int64_t seconds);

}  // namespace TimeUtil
