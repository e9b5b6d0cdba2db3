/*
 * Checks how calendar phases follow from the clock, how phases that have ended are settled, and
 * how the world's clock behaves when the device's clock jumps. Patterns are tested on their own,
 * without a server. The settlement tests join listeners to the end of a phase, shift the clock and
 * let the server catch up, often after a restart. Listeners leave their traces in gSettled, in a
 * counter or in the players' mails. The last tests reopen one database file several times, so each
 * round depends on what the one before has stored.
 */
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "database/DataReader.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "server/world/Calendar.h"
#include "server/world/Mail.h"
#include "tests/EveryTest.h"
#include "tests/support/WorldTest.h"

namespace {

int64_t timeOf(const char* text) { return TimeUtil::remoteTime(TimeUtil::parseDateTime(text)); }

// In "1a 'vote' open until 03. 05, next 08. 05" come the run, its variant, the phase, and then two
// times as day and hour.
std::string describePhase(const CalendarPhase& phase) {
  auto day = [](int64_t time) {
    return time == CalendarPhase::kNever ? "never" : TimeUtil::remoteDate("%d. %H", time);
  };
  return StringFormat("{}{} '{}' {} until {}, next {}", phase.run, phase.variant, phase.name,
                      phase.isOpen ? "open" : "shut", day(phase.end), day(phase.nextRunStart));
}

// It is global because noteSettled is a plain function without a fixture, and CalendarTest empties
// it before each of its tests.
std::vector<std::string> gSettled;
void noteSettled(GameServer& server, const CalendarPhase& ended) {
  // While a missed phase is settled, the server's time must be the end of that phase and not the
  // present.
  EXPECT_EQ(server.now(), ended.end);
  gSettled.push_back(ended.name + TimeUtil::remoteDate("%d", ended.end));
}

void mailEverybody(GameServer& server, const CalendarPhase& ended) {
  // The run as title tells the mails of different days apart, which the test with the killed
  // servers relies on.
  for (const std::string& rid : server.getStore().findIds("player"))
    Mail::send(server, rid, {.title = std::to_string(ended.run)});
}

}  // namespace

TEST(CalendarPatternTest, ThePhaseFollowsFromTheClock) {
  // 1 January 2024 is a Monday.
  const char* seasons = R"({"Start":"2024-01-01 05:00:00","Every":"7d","Variants":["a","b"],
                            "Phases":[["vote","2d"],["","1d"],["show","1d 12h"]]})";
  // Days 2 and 5 are Tuesday and Friday. The window runs past midnight, and 01:00 on Wednesday
  // still belongs to Tuesday's run, because a day lasts until 05:00. On Thursday the last run
  // stays 2 and the next begins on Friday.
  const char* evenings = R"({"Start":"2024-01-01 05:00:00","Every":"1d","Phases":[["day","1d"]],"Days":[2,5],
                             "Window":["20:00","02:00"]})";
  // Without "Every" there is a single run: the number is 0 before it and stays 1 after it, with no
  // further end.
  const char* once = R"({"Start":"2024-01-10 05:00:00","Phases":[["gift","2d"]]})";
  const struct {
    const char *row, *time, *expected;
  } cases[] = {
      {seasons, "2024-01-01 05:00:00", "1a 'vote' open until 03. 05, next 08. 05"},
      {seasons, "2024-01-03 05:00:00", "1a '' shut until 04. 05, next 08. 05"},
      {seasons, "2024-01-05 16:59:59", "1a 'show' open until 05. 17, next 08. 05"},
      {seasons, "2024-01-08 04:59:59", "1a '' shut until 08. 05, next 08. 05"},
      {seasons, "2024-01-08 05:00:00", "2b 'vote' open until 10. 05, next 15. 05"},
      {seasons, "2023-12-26 05:00:00", "0b 'vote' open until 27. 05, next 01. 05"},
      {seasons, "2029-01-01 05:00:00", "262b 'vote' open until 03. 05, next 08. 05"},
      {evenings, "2024-01-02 19:59:00", "2 'day' shut until 03. 05, next 05. 05"},
      {evenings, "2024-01-03 01:00:00", "2 'day' open until 03. 05, next 05. 05"},
      {evenings, "2024-01-04 21:00:00", "2 '' shut until 05. 05, next 05. 05"},
      {once, "2024-01-01 00:00:00", "0 '' shut until 10. 05, next 10. 05"},
      {once, "2024-01-20 00:00:00", "1 '' shut until never, next never"},
  };
  for (const auto& [row, time, expected] : cases)
    EXPECT_EQ(describePhase(CalendarPattern(parseJson(row)).at(timeOf(time))), expected) << time;
}

TEST(CalendarPatternTest, EveryRowMakesSense) {
  for (const auto& [id, row] : DataReader::getDataTable("Calendar").entries()) EXPECT_NO_THROW(CalendarPattern{row});
  // The first row has no phases, the second has a length that can't be read, and in the third the
  // phase outlasts the run.
  for (const char* row :
       {R"({"Every":"1d"})", R"({"Phases":[["a","2 days"]]})", R"({"Every":"1d","Phases":[["a","2d"]]})"})
    EXPECT_THROW(CalendarPattern{parseJson(row)}, std::invalid_argument) << row;
}

class CalendarTest : public WorldTest {
 protected:
  CalendarTest() { gSettled.clear(); }
};

TEST_F(CalendarTest, WhatHasEndedIsSettledOnceAndInOrderBeforeTheNextRequest) {
  const Topics::Extra topic(
      Operations().on(Calendar::kPhaseEnd, "Week", noteSettled).on(Calendar::kPhaseEnd, "Day", noteSettled));
  const std::string rid = person("Ann").getId();
  // The answer is the number of settlements so far, so the 4 below proves that they were all done
  // before the handler ran.
  server->answer(1, [](Call&) { return Value(gSettled.size()); });
  server->shiftClock(3 * kDay);
  restartServer();
  EXPECT_EQ(server->ask(rid, 1).data, 4);
  restartServer();
  server->ask(rid, 1);
  // The week ends together with the second day and is settled after it. The second restart must
  // add nothing.
  EXPECT_THAT(gSettled, testing::ElementsAre("day14", "day15", "week15", "day16"));
}

TEST_F(CalendarTest, ASettlementThatFailsChangesNothingAndIsTriedAgain) {
  // The mails go out before the second listener fails, so there is something to undo. The failure
  // lasts as long as gSettled is empty.
  const Topics::Extra topic(Operations()
                                .on(Calendar::kPhaseEnd, "Day", mailEverybody)
                                .on(Calendar::kPhaseEnd, "Day",
                                    [](GameServer&, const CalendarPhase&) { Parameters::require(!gSettled.empty()); }));
  Record& ann = person("Ann");
  const size_t mails = Mail::list(ann).size();
  expectError("can't be settled");
  server->shiftClock(kDay);
  server->catchUp();
  EXPECT_EQ(Mail::list(ann).size(), mails);
  gSettled.push_back("mended");
  server->shiftClock(60);
  server->catchUp();
  EXPECT_EQ(Mail::list(ann).size(), mails + 1);
}

TEST_F(CalendarTest, LettersOfMissedDaysBearTheirOwnDateAndLastFromNow) {
  const Topics::Extra topic(Operations().on(Calendar::kPhaseEnd, "Day", mailEverybody));
  const std::string rid = person("Ann").getId();
  server->shiftClock(3 * kDay);
  server->catchUp();
  const Value mails = Mail::list(*server->findPlayer(rid));
  std::vector<std::string> days;
  for (const auto& [id, mail] : mails.entries()) {
    // Mails made from a configuration are not those of mailEverybody.
    if (mail.has("mailConfigId")) continue;
    days.push_back(TimeUtil::remoteDate("%d. %H", mail["sendTime"].asInt()));
    // The oldest letter is dated two days back, so a lifetime counted from its date would be
    // shorter by as much.
    EXPECT_GT(mail["expireTime"].asInt(), server->now() + kDay);
  }
  EXPECT_THAT(days, testing::ElementsAre("14. 05", "15. 05", "16. 05"));
}

TEST_F(CalendarTest, OfYearsUnderAWrongClockOnlyTheEndsAreSettled) {
  const Topics::Extra topic(Operations().on(Calendar::kPhaseEnd, "Day", [](GameServer&, const CalendarPhase& ended) {
    gSettled.push_back(TimeUtil::remoteDate("%Y-%m-%d", ended.end));
  }));
  server->catchUp();
  const int64_t start = server->now();
  server->shiftClock(16 * 365 * kDay);
  server->catchUp();
  // Of some 5840 missed days a few hundred are settled, among them the very first and the very
  // last.
  ASSERT_GT(gSettled.size(), 300u);
  EXPECT_LT(gSettled.size(), 410u);
  EXPECT_EQ(gSettled.front(), TimeUtil::remoteDate("%Y-%m-%d", start + kDay));
  EXPECT_EQ(gSettled.back(), TimeUtil::remoteDate("%Y-%m-%d", server->now()));
}

TEST_F(CalendarTest, ARunCanBeginForOnePlayerAlone) {
  Record &ann = person("Ann"), &bob = person("Bob");
  Calendar::beginFor(ann, "Week");
  server->shiftClock(8 * kDay);
  Calendar::beginFor(ann, "Week");
  EXPECT_EQ(Calendar::nowFor(ann, "Week")->run, 2);
  EXPECT_FALSE(Calendar::nowFor(bob, "Week"));
}

TEST_F(CalendarTest, TheClockOnlyGoesForward) {
  const int64_t start = server->now();
  // The refused step back must also undo the day gone forward before it in the same request.
  EXPECT_EQ(attempt([&] { server->shiftClock(kDay), server->shiftClock(-1); }), GS_CLOCK_GOES_BACK);
  EXPECT_FALSE(server->shiftClock(-1));
  EXPECT_EQ(server->now(), start);

  server->shiftClock(kDay);
  Clock::pinWall(kTestsBeginAt - 30 * kDay);
  Clock::step(5000);
  EXPECT_EQ(server->now(), start + kDay + 5) << "the server's clock must go on when the device's is set back";
  // A shift by nothing stores the present time of both clocks, which the next load needs to
  // measure the time in between.
  server->shiftClock(0);
  Clock::pinWall(kTestsBeginAt - 20 * kDay);
  WorldClock afterRestart;
  afterRestart.load(server->getStore());
  // The clock was stored at a day and 5 seconds after the start. The device's clock has moved on
  // by ten days less those 5 seconds, which makes 11 days exactly.
  EXPECT_EQ(afterRestart.nowMs() / 1000, start + 11 * kDay) << "the ten days in which the server was off must count";
}

// This is a server that was running when summer time ended, so its clock is an hour ahead.
TEST_F(CalendarTest, AnHourThatTheClockIsAheadGoesByAndBy) {
  const int64_t start = server->now();
  Clock::pinWall(start - 3600);
  Clock::step(3600 * 1000);
  // The server starts an hour ahead and gains 3540 seconds in an hour, so it gives up one minute
  // of its lead. At that rate the other 59 minutes are gone after 59 hours, well within the three
  // days that follow.
  EXPECT_EQ(server->now(), start + 3540);
  Clock::step(2 * kDay * 1000);
  Clock::step(kDay * 1000);
  EXPECT_EQ(server->now(), start + 3 * kDay);
}

TEST(WorldClockTest, TheDaysOfAWorldStayWhereTheyBeganWhereverItTravels) {
  const std::string file = std::filesystem::temp_directory_path() / ("clock" + std::to_string(getpid()) + ".db");
  constexpr int64_t kMidnightInUtc = 1'800'057'600;
  for (const int machineOffset : {-5 * 3600, 9 * 3600}) {
    TimeUtil::setServerOffset(machineOffset);
    GameServer server({.database = file});
    Accounts::letIn(server, "ann");
    // The world began at five hours behind UTC, so midnight there is 19:00 on the day before. The
    // second round opens the same file on a machine nine hours ahead and must still find 19.
    EXPECT_EQ(TimeUtil::remoteDate(kMidnightInUtc).hour, 19);
  }
  std::filesystem::remove(file);
}

TEST(WorldClockTest, SummerTimeComesAndGoesAndEachDayIsCountedOnce) {
  struct Start {
    const char* clock;  // by the machine's own clock
    int hoursAhead;
    const char* shown;
    int days;  // days that have ended since the first start
  };
  static int days;
  // A static variable outlives the test, so it has to start at 0 again when the test is repeated.
  days = 0;
  const Topics::Extra topic(
      Operations().on(Calendar::kPhaseEnd, "Day", [](GameServer&, const CalendarPhase&) { ++days; }));
  const std::string file = std::filesystem::temp_directory_path() / ("summer" + std::to_string(getpid()) + ".db");
  // Days end at 05:00, so the second start has two ends behind it, on the 27th and the 28th. In
  // October the machine's clock goes back to 04:40, but the world stays at 05:30 until the machine
  // has passed that time, and the end at 05:00 isn't counted twice.
  for (const Start& start : {Start{"2027-03-27 04:30:00", 8, "27. 04:30", 0},
                             {"2027-03-28 05:30:00", 9, "28. 05:30", 2},
                             {"2027-10-31 05:30:00", 9, "31. 05:30", 219},
                             {"2027-10-31 04:40:00", 8, "31. 05:30", 219},
                             {"2027-10-31 06:00:00", 8, "31. 06:00", 219},
                             {"2027-11-01 04:50:00", 8, "01. 04:50", 219},
                             {"2027-11-01 05:10:00", 8, "01. 05:10", 220}}) {
    TimeUtil::setServerOffset(start.hoursAhead * 3600);
    Clock::pinWall(timeOf(start.clock));
    GameServer server({.database = file});
    server.catchUp();
    // This stores the clock, from which the next start in the loop goes on.
    server.shiftClock(0);
    EXPECT_EQ(TimeUtil::remoteDate("%d. %H:%M", server.now()), start.shown) << start.clock;
    EXPECT_EQ(days, start.days) << start.clock;
  }
  for (const char* suffix : {"", "-wal", "-shm"}) std::filesystem::remove(file + suffix);
}

TEST(CalendarKillTest, AServerThatIsKilledWhileItSettlesPaysEachMailOnce) {
  constexpr int kDays = 20, kPeople = 20;
  const std::string file = std::filesystem::temp_directory_path() / ("settle" + std::to_string(getpid()) + ".db");
  const Topics::Extra topic(Operations().on(Calendar::kPhaseEnd, "Day", mailEverybody));
  std::vector<std::string> rids;
  {
    GameServer server({.database = file});
    for (int i = 0; i < kPeople; ++i) rids.push_back(Accounts::letIn(server, std::to_string(i)).rid);
    server.shiftClock(kDays * 86400);
  }
  // The servers are killed after these numbers of mails: among the mails of a day, or after the day's last mail and
  // before the commit.
  static int mailsToLive;
  // With one commit a day, the first two servers leave nothing behind. The third completes day 1
  // and dies in day 2, the fourth completes days 2 to 4 and dies at the seventh mail of day 5, and
  // the fifth dies at the last mail of day 9. The server below has to settle the remaining 12
  // days.
  for (const int mails : {1, kPeople, kPeople + 1, 3 * kPeople + 7, 5 * kPeople}) {
    // The child gets its own copy of this number by the fork, so it must be set before.
    mailsToLive = mails;
    const pid_t server = fork();
    if (server == 0) {
      const Topics::Extra killer(Operations().on(Mail::kArrived, [](GameServer&, const std::string&) {
        if (--mailsToLive == 0) std::raise(SIGKILL);
      }));
      GameServer({.database = file}).catchUp();
      // A child that wasn't killed must not run on into the parent's part of the test. Its normal
      // end makes the parent's assertion fail.
      std::_Exit(0);
    }
    int status = 0;
    waitpid(server, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status));
  }
  {
    GameServer server({.database = file});
    server.catchUp();
    for (const std::string& rid : rids) {
      const Value mails = Mail::list(*server.findPlayer(rid));
      std::multiset<std::string> days;
      for (const auto& [id, mail] : mails.entries())
        if (!mail["title"].text().empty()) days.insert(mail["title"].asText());
      EXPECT_EQ(days.size(), size_t{kDays});
      // The number alone could hide a day lost and another paid twice, so the days must also
      // differ.
      EXPECT_EQ(std::set(days.begin(), days.end()).size(), size_t{kDays});
    }
  }
  for (const char* suffix : {"", "-wal", "-shm"}) std::filesystem::remove(file + suffix);
}
