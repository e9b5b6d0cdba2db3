/*
 * Checks the server's calendar, the change of the game day, countdown texts and daily time spans.
 */
#include <gtest/gtest.h>

#include "foundation/TimeUtil.h"

namespace {

// Reads the text as the server's local time and returns seconds since 1970 in UTC.
int64_t at(const char* text) { return TimeUtil::remoteTime(TimeUtil::parseDateTime(text)); }

}  // namespace

TEST(TimeUtil, TheServersCalendarIsEightHoursAhead) {
  // This is 10:30:15 in UTC.
  EXPECT_EQ(at("2026-12-20 18:30:15"), 1797762615);
  EXPECT_EQ(TimeUtil::remoteDate("%Y-%m-%d %H:%M:%S %w", 1797762615), "2026-12-20 18:30:15 0");
  // The same Sunday is 0 for %w but 1 for `wday`, which counts from 1.
  EXPECT_EQ(TimeUtil::remoteDate(1797762615).wday, 1);
  // Day 0 of March rolls back to the last day of February, the 29th in a leap year.
  DateTime lastOfMonth{.year = 2028, .month = 3, .day = 0};
  EXPECT_EQ(TimeUtil::remoteDate(TimeUtil::remoteTime(lastOfMonth)).day, 29);
}

TEST(TimeUtil, TheGameDayChangesAtFive) {
  // One second before five, the night still belongs to the game day that began on the 19th.
  int64_t night = at("2026-12-20 04:59:59");
  EXPECT_TRUE(TimeUtil::isSameDay(night, at("2026-12-19 23:00:00"), kGameDay));
  EXPECT_FALSE(TimeUtil::isSameDay(night, night + 1, kGameDay));
  EXPECT_TRUE(TimeUtil::isSameDay(night, night + 1));
}

struct CountdownCase {
  const char* name;
  const char* text;
  int64_t seconds;
  const char* expected;
};

class CountdownTest : public testing::TestWithParam<CountdownCase> {};

TEST_P(CountdownTest, FillsTheTemplate) {
  EXPECT_EQ(TimeUtil::formatTime(GetParam().text, GetParam().seconds), GetParam().expected);
}

// The largest unit in a template takes in whatever has no place of its own: two days become 48
// hours. 90000 seconds are 86400 + 3600, hence "1d 1h". A negative time shows as zero.
INSTANTIATE_TEST_SUITE_P(Time, CountdownTest,
                         testing::Values(CountdownCase{"Clock", "${HH}:${MM}:${SS}", 3725, "01:02:05"},
                                         CountdownCase{"DaysGoIntoHours", "${HH}:${MM}:${SS}", 2 * 86400, "48:00:00"},
                                         CountdownCase{"SecondsAlone", "${S}S", 75, "75S"},
                                         CountdownCase{"DaysAndHours", "${D}d ${H}h", 90000, "1d 1h"},
                                         CountdownCase{"Over", "(${MM}:${SS})", -5, "(00:00)"}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST(TimeUtil, ASpanMayGoPastMidnight) {
  int64_t late = at("2026-12-20 23:30:00");
  // The end of a span still belongs to it.
  EXPECT_TRUE(TimeUtil::isTimeInScope(late, "20:00", "23:30:00"));
  // A start later than the end means that the span runs over midnight.
  EXPECT_TRUE(TimeUtil::isTimeInScope(late, "22:00", "02:00"));
  EXPECT_FALSE(TimeUtil::isTimeInScope(late, "06:00", "22:00"));
}
