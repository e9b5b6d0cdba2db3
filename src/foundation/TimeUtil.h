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
// The hour at which the game's day begins: five in the morning.
inline constexpr DayStart kGameDay{5, 0, 0};

// Dates, clocks and countdowns. Times are seconds since the epoch, dates are those of the server's calendar.
namespace TimeUtil {

// The seconds by which the server's calendar is ahead of UTC, until `setServerOffset` sets them, as the login does.
inline constexpr int kUsualOffset = 8 * 3600;
void setServerOffset(int seconds);
int getServerOffset();
// Returns the seconds by which the device's calendar is ahead of UTC today.
int getDeviceOffset();

// True if both times lie on one day of the server's calendar. A day begins at `start`, by default at midnight.
bool isSameDay(int64_t a, int64_t b, DayStart start = {});

DateTime remoteDate(int64_t seconds);
// Writes a date with the format signs of the C function `strftime`, such as "%Y-%m-%d %H:%M:%S".
std::string remoteDate(const char* format, int64_t seconds);
int64_t remoteTime(const DateTime& date);

// Return the same as `remoteDate` and `remoteTime`, since the dates that a player reads follow the server's calendar,
// too.
DateTime localDate(int64_t seconds);
std::string localDate(const char* format, int64_t seconds);
int64_t localTime(const DateTime& date);

// Fills a duration into the template's "${D}", "${H}", "${M}" and "${S}"; "${HH}" and the like write two digits. If a
// unit is missing, its time goes into the next smaller one: "${S}" alone gives all the seconds.
std::string formatTime(std::string_view text, int64_t seconds);
// Returns the parts of a duration as parameters for a text: "D", "DD", "H", "HH" and so on.
Value timeToCountdown(int64_t seconds);

// Returns the date with this time of day, such as "18:30" or "18:30:15". Parts that can't be read are 0.
DateTime parseTime(std::string_view clock, DateTime date = {});
// Reads a text such as "2026-12-20 18:30:15". The time of day may be missing.
DateTime parseDateTime(std::string_view text);
// Returns the seconds from the start of the day until a time of day, such as "18:30".
int64_t getSecByString(std::string_view clock);
// True if the time of day at `seconds`, by the server's calendar, lies between `start` and `end`, both included. A span
// may go past midnight: "22:00" to "02:00".
bool isTimeInScope(int64_t seconds, std::string_view start, std::string_view end);
// Returns the time moved by the server's offset. Its remainder by a day is the server's time of day.
int64_t parseGMTTime(int64_t seconds);

}  // namespace TimeUtil
