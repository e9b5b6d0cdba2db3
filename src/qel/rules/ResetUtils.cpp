#include "qel/rules/ResetUtils.h"

#include <algorithm>

#include "foundation/TimeUtil.h"

namespace {

constexpr int64_t kDay = 86400;
constexpr int kDaysToLookAhead = 62;

bool contains(const Value& days, int day) {
  return std::any_of(days.items().begin(), days.items().end(),
                     [&](const Value& entry) { return entry.asInt() == day; });
}

bool isResetDay(const Value& record, int64_t dayZero) {
  const std::string_view mode = record["resetMode"].text();
  if (mode == "DAY") return true;
  if (mode == "WEEK") return contains(record["resetDate"], ResetUtils::getWeek(dayZero));
  return mode == "MONTH" && contains(record["resetDate"], TimeUtil::localDate(dayZero).day);
}

}  // namespace

std::optional<int64_t> ResetUtils::getNextRefreshTime(int64_t now, const Value& record) {
  int64_t dayZero = getDayZeroTime(now);
  for (int i = 0; i <= kDaysToLookAhead; ++i, dayZero += kDay) {
    if (!isResetDay(record, dayZero)) continue;
    for (const Value& clock : record["resetTime"].items())
      if (const int64_t time = dayZero + TimeUtil::getSecByString(clock.text()); time >= now) return time;
  }
  return {};
}

int64_t ResetUtils::getDayZeroTime(int64_t time) {
  DateTime date = TimeUtil::remoteDate(time);
  date.hour = date.min = date.sec = 0;
  return TimeUtil::remoteTime(date);
}

int ResetUtils::getWeek(int64_t time) {
  const int day = TimeUtil::remoteDate(time).wday - 1;
  return day == 0 ? 7 : day;
}

std::string ResetUtils::getYear(int64_t time) { return TimeUtil::localDate("%Y", time); }
std::string ResetUtils::getMonth(int64_t time) { return TimeUtil::localDate("%m", time); }
std::string ResetUtils::getDayThisMonth(int64_t time) { return TimeUtil::localDate("%d", time); }

int ResetUtils::getTotalDayThisMonth(int64_t time) {
  DateTime date = TimeUtil::localDate(time);
  date.day = 28;
  int64_t day = TimeUtil::localTime(date);
  while (TimeUtil::localDate(day + kDay).month == date.month) day += kDay;
  return TimeUtil::localDate(day).day;
}
