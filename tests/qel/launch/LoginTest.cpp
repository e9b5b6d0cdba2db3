#include "foundation/TimeUtil.h"
#include "qel/base/server/ServerClock.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/launch/login/model/Login.h"
#include "tests/support/GameTest.h"

namespace {

// Makes a server as the list has it, with its id, the time at which it opened, and further fields.
Value server(const char* sec, int64_t openTime, Value fields = Value::map()) {
  return fields.set("sec", sec).set("open_time", openTime).set("virtualIndexTime", openTime);
}

int64_t timeOf(const char* text) { return TimeUtil::remoteTime(TimeUtil::parseDateTime(text)); }

std::string idsOf(const Login::Servers& servers) {
  std::string ids;
  for (const Ref<ServerInfo>& server : servers) ids += server->getSecId() + " ";
  return ids;
}

}  // namespace

TEST(LoginModel, RecommendsMarkedServersAndTheNewestOneThatTakesPlayers) {
  Login login;
  login.sync(Value::map({{"sec_list", Value::list({
                                          server("full", 30, Value::map({{"state", 2}, {"recommend", 1}})),
                                          server("old", 10),
                                          server("closed", 40, Value::map({{"maintain", 1}, {"recommend", 1}})),
                                          server("new", 60),
                                          server("second", 50, Value::map({{"registerRecommend", 1}})),
                                      })},
                         {"sec_role_info", Value::map({{"old", Value::map({{"logoutTs", 5}})},
                                                       {"new", Value::map({{"logoutTs", 9}})},
                                                       {"gone", Value::map()}})}}));
  EXPECT_EQ(idsOf(login.getServerList()), "old full closed second new ");
  EXPECT_EQ(idsOf(login.getRecommendList()), "new second full ");
  EXPECT_EQ(idsOf(login.getRecentlyList()), "new old ");
}

struct OpenDaysCase {
  const char* name;
  const char* opened;
  const char* now;
  int expected;
};

class OpenDaysTest : public GameTest, public testing::WithParamInterface<OpenDaysCase> {
 protected:
  ~OpenDaysTest() override { ServerClock::forget(); }
};

TEST_P(OpenDaysTest, CountFromFiveInTheMorning) {
  system<Login>().sync(Value::map({{"uid", "1"}, {"sec_list", Value::list({server("1", timeOf(GetParam().opened))})}}));
  ServerClock::adjust(timeOf(GetParam().now) * 1000, 0);
  EXPECT_EQ(system<LoginSystem>().getOpenServerDays(), GetParam().expected);
}

INSTANTIATE_TEST_SUITE_P(
    Launch, OpenDaysTest,
    testing::Values(OpenDaysCase{"BeforeTheFirstMorning", "2026-03-01 03:00:00", "2026-03-01 05:00:00", 0},
                    OpenDaysCase{"TheFirstDay", "2026-03-01 03:00:00", "2026-03-02 05:00:00", 1},
                    OpenDaysCase{"TheSecondDay", "2026-03-01 03:00:00", "2026-03-02 05:00:01", 2},
                    OpenDaysCase{"OpenedInTheMorning", "2026-03-01 10:00:00", "2026-03-01 10:00:00", 1}),
    [](const auto& info) { return std::string(info.param.name); });
