/*
 * Converts between seconds since 1970 in UTC and calendar dates, and reads and writes clock times
 * and countdowns. `toDate` and `toSeconds` do the calendar work with an offset passed in, and the
 * public date functions give them the shared server offset. The `local` functions forward to the
 * `remote` ones, so they follow the server's clock and not the device's. A change of the offset
 * affects all later conversions, but not dates already made.
 */
#include "foundation/TimeUtil.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>

#include "foundation/ReplaceAll.h"
#include "foundation/Split.h"

namespace {

constexpr int64_t kDay = 86400;
// Seconds that are added to UTC to get the server's clock.
int64_t gServerOffset = TimeUtil::kUsualOffset;

// Rounds down where plain division rounds towards zero: -1 second belongs to day -1, not day 0.
// `b` must be positive.
int64_t floorDivide(int64_t a, int64_t b) { return a / b - (a % b < 0); }

DateTime toDate(int64_t seconds, int64_t offset) {
  using namespace std::chrono;
  seconds += offset;
  int64_t days = floorDivide(seconds, kDay);
  // Lies between 0 and 86399 even before 1970: for -1 the day is -1 and the clock 86399, which is
  // 23:59:59.
  int64_t clock = seconds - days * kDay;
  sys_days day{std::chrono::days(days)};
  year_month_day ymd(day);
  DateTime date;
  date.year = static_cast<int>(ymd.year());
  date.month = static_cast<int>(static_cast<unsigned>(ymd.month()));
  date.day = static_cast<int>(static_cast<unsigned>(ymd.day()));
  date.hour = static_cast<int>(clock / 3600);
  date.min = static_cast<int>(clock / 60 % 60);
  date.sec = static_cast<int>(clock % 60);
  // The encoding starts with 0 for Sunday, so `wday` runs from 1 for Sunday to 7 for Saturday.
  date.wday = static_cast<int>(weekday(day).c_encoding()) + 1;
  return date;
}

// Fields may run past their end and carry over: day 32 of January is the first of February.
int64_t toSeconds(const DateTime& date, int64_t offset) {
  using namespace std::chrono;
  int months = date.month - 1;
  // The calendar type needs a month from 1 to 12, so whole years are carried first. Month 14 of
  // 2023 becomes February 2024, and month 0 becomes December of the year before.
  int years = date.year + static_cast<int>(floorDivide(months, 12));
  auto month = static_cast<unsigned>(months - floorDivide(months, 12) * 12 + 1);
  // Counting days from the first of the month lets `day` run past the month's end. `wday` plays no
  // part.
  int64_t days = sys_days(year(years) / std::chrono::month(month) / 1).time_since_epoch().count() + date.day - 1;
  return days * kDay + date.hour * 3600 + date.min * 60 + date.sec - offset;
}

std::string write(const char* format, const DateTime& date) {
  std::tm tm{};
  tm.tm_year = date.year - 1900;
  tm.tm_mon = date.month - 1;
  tm.tm_mday = date.day;
  tm.tm_hour = date.hour;
  tm.tm_min = date.min;
  tm.tm_sec = date.sec;
  tm.tm_wday = date.wday - 1;
  char buffer[128];
  // `strftime` returns 0 if the text doesn't fit the buffer, which gives an empty string.
  return std::string(buffer, std::strftime(buffer, sizeof buffer, format, &tm));
}

struct Unit {
  const char* name;
  const char* twoDigits;
  int64_t seconds;
};
// The largest unit must come first, because each one leaves its remainder to those after it.
constexpr Unit kUnits[] = {
    {"D", "DD", kDay},
    {"H", "HH", 3600},
    {"M", "MM", 60},
    {"S", "SS", 1},
};

std::string withTwoDigits(int64_t number) { return (number < 10 ? "0" : "") + std::to_string(number); }

}  // namespace

void TimeUtil::setServerOffset(int seconds) { gServerOffset = seconds; }
int TimeUtil::getServerOffset() { return static_cast<int>(gServerOffset); }

int TimeUtil::getDeviceOffset() {
  const std::time_t now = std::time(nullptr);
  std::tm date{};
  // `tm_gmtoff` includes daylight saving time if that is in force now.
  return localtime_r(&now, &date) ? static_cast<int>(date.tm_gmtoff) : kUsualOffset;
}

bool TimeUtil::isSameDay(int64_t a, int64_t b, DayStart start) {
  // Moves the start of the server's day to a multiple of 86400. If days start at 5:00, then 4:59
  // still belongs to the day before.
  int64_t shift = gServerOffset - (start.hour * 3600 + start.min * 60 + start.sec);
  return floorDivide(a + shift, kDay) == floorDivide(b + shift, kDay);
}

DateTime TimeUtil::remoteDate(int64_t seconds) { return toDate(seconds, gServerOffset); }
std::string TimeUtil::remoteDate(const char* format, int64_t seconds) { return write(format, remoteDate(seconds)); }
int64_t TimeUtil::remoteTime(const DateTime& date) { return toSeconds(date, gServerOffset); }

DateTime TimeUtil::localDate(int64_t seconds) { return remoteDate(seconds); }
std::string TimeUtil::localDate(const char* format, int64_t seconds) { return remoteDate(format, seconds); }
int64_t TimeUtil::localTime(const DateTime& date) { return remoteTime(date); }

std::string TimeUtil::formatTime(std::string_view text, int64_t seconds) {
  std::string result(text);
  int64_t left = std::max<int64_t>(seconds, 0);
  for (const Unit& unit : kUnits) {
    std::string plain = std::string("${") + unit.name + "}";
    std::string padded = std::string("${") + unit.twoDigits + "}";
    // A unit that the text doesn't mention leaves its time to the smaller ones: 90000 seconds in
    // "${H}:${MM}" give "25:00".
    if (result.find(plain) == result.npos && result.find(padded) == result.npos) continue;
    result = replaceAll(result, plain, std::to_string(left / unit.seconds));
    result = replaceAll(result, padded, withTwoDigits(left / unit.seconds));
    left %= unit.seconds;
  }
  return result;
}

// Unlike `formatTime`, this splits off every unit, so 90000 seconds give 1 for "D" and 1 for "H".
// Negative times count as 0.
Value TimeUtil::timeToCountdown(int64_t seconds) {
  Value parts = Value::map();
  int64_t left = std::max<int64_t>(seconds, 0);
  for (const Unit& unit : kUnits) {
    parts.set(unit.name, left / unit.seconds);
    parts.set(unit.twoDigits, withTwoDigits(left / unit.seconds));
    left %= unit.seconds;
  }
  return parts;
}

DateTime TimeUtil::parseTime(std::string_view clock, DateTime date) {
  std::vector<std::string> parts = split(clock, ":");
  // Guarantees three parts for the indexing below; any further ones are dropped.
  parts.resize(3);
  date.hour = Value(parts[0]).asInt32();
  date.min = Value(parts[1]).asInt32();
  date.sec = Value(parts[2]).asInt32();
  return date;
}

DateTime TimeUtil::parseDateTime(std::string_view text) {
  std::vector<std::string> halves = split(text, " ", 2);
  std::vector<std::string> parts = split(halves[0], "-");
  parts.resize(3);
  DateTime date;
  date.year = Value(parts[0]).asInt32(1970);
  date.month = Value(parts[1]).asInt32(1);
  date.day = Value(parts[2]).asInt32(1);
  // Both conversions use offset 0, so the weekday depends on the written date alone and not on the
  // server's zone.
  date.wday = toDate(toSeconds(date, 0), 0).wday;
  return parseTime(halves.size() > 1 ? halves[1] : "", date);
}

int64_t TimeUtil::getSecByString(std::string_view clock) {
  DateTime time = parseTime(clock);
  return time.hour * 3600 + time.min * 60 + time.sec;
}

bool TimeUtil::isTimeInScope(int64_t seconds, std::string_view start, std::string_view end) {
  int64_t from = getSecByString(start), to = getSecByString(end);
  int64_t now = parseGMTTime(seconds) % kDay;
  // A start later than the end means a span across midnight: 22:00 to 06:00 holds at 23:00 and at
  // 05:00. Both ends are included.
  return from <= to ? now >= from && now <= to : now >= from || now <= to;
}

// The result is a reading of the server's clock, so passing it to `remoteDate` would add the
// offset twice.
int64_t TimeUtil::parseGMTTime(int64_t seconds) { return seconds + gServerOffset; }
