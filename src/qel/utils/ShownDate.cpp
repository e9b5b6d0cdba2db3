/*
 * Writes times, given in seconds, as local dates for display. The patterns for dates and days come
 * from the language's texts; the one for hours and minutes is fixed and brings its own leading
 * space.
 */
#include "qel/utils/ShownDate.h"

#include "foundation/TimeUtil.h"
#include "qel/base/text/Strings.h"

namespace {

std::string describeTime(int64_t seconds) { return TimeUtil::localDate(" %H:%M", seconds); }

}  // namespace

std::string describeDate(int64_t seconds) { return TimeUtil::localDate(Strings::get("Date_List").c_str(), seconds); }

std::string describeDateAndTime(int64_t seconds) { return describeDate(seconds) + describeTime(seconds); }

std::string describeDay(int64_t seconds) { return TimeUtil::localDate(Strings::get("Date_Day").c_str(), seconds); }

std::string describeDayAndTime(int64_t seconds) { return describeDay(seconds) + describeTime(seconds); }

std::string describeWeekdayAndTime(int64_t seconds) {
  // The text keys count from one less than `wday`: a `wday` of 7 takes `Week_Text6`.
  const int weekday = TimeUtil::localDate(seconds).wday - 1;
  return Strings::get("Week_Text" + std::to_string(weekday)) + describeTime(seconds);
}
