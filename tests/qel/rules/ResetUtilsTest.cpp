#include <gtest/gtest.h>

#include "foundation/Json.h"
#include "foundation/TimeUtil.h"
#include "qel/rules/ResetUtils.h"

struct ResetCase {
  const char* name;
  const char* record;
  const char* now;
  const char* next;  // "" for never
};
class NextResetTest : public testing::TestWithParam<ResetCase> {};

// The second of March 2026 is a Monday.
TEST_P(NextResetTest, IsTheFirstTimeThatFits) {
  const int64_t now = TimeUtil::remoteTime(TimeUtil::parseDateTime(GetParam().now));
  const auto next = ResetUtils::getNextRefreshTime(now, parseJson(GetParam().record));
  EXPECT_EQ(next ? TimeUtil::remoteDate("%Y-%m-%d %H:%M:%S", *next) : "", GetParam().next);
}

INSTANTIATE_TEST_SUITE_P(
    Reset, NextResetTest,
    testing::Values(ResetCase{"AtThatVerySecond", R"({"resetMode":"DAY","resetTime":["05:00:00"]})",
                              "2026-03-02 05:00:00", "2026-03-02 05:00:00"},
                    ResetCase{"ASecondLate", R"({"resetMode":"DAY","resetTime":["05:00:00"]})", "2026-03-02 05:00:01",
                              "2026-03-03 05:00:00"},
                    ResetCase{"SeveralADay", R"({"resetMode":"DAY","resetTime":["05:00:00","12:30:00"]})",
                              "2026-03-02 07:00:00", "2026-03-02 12:30:00"},
                    ResetCase{"NextWeek", R"({"resetMode":"WEEK","resetDate":[1],"resetTime":["05:00:00"]})",
                              "2026-03-02 06:00:00", "2026-03-09 05:00:00"},
                    ResetCase{"Sunday", R"({"resetMode":"WEEK","resetDate":["7"],"resetTime":["05:00:00"]})",
                              "2026-03-02 01:00:00", "2026-03-08 05:00:00"},
                    ResetCase{"NextMonth", R"({"resetMode":"MONTH","resetDate":[1],"resetTime":["05:00:00"]})",
                              "2026-12-02 00:00:00", "2027-01-01 05:00:00"},
                    ResetCase{"ADayThatNoMonthHas",
                              R"({"resetMode":"MONTH","resetDate":[32],"resetTime":["05:00:00"]})",
                              "2026-03-02 06:00:00", ""},
                    ResetCase{"NoTimes", R"({"resetMode":"DAY","resetTime":[]})", "2026-03-02 06:00:00", ""},
                    ResetCase{"CoolDown", R"({"resetMode":"CD","cd":360})", "2026-03-02 06:00:00", ""}),
    [](const auto& info) { return std::string(info.param.name); });
