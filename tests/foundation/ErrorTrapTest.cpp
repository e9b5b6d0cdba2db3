#include <gmock/gmock.h>
#include <poll.h>
#include <unistd.h>

#include "foundation/Clock.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Log.h"
#include "foundation/Traceback.h"
#include "tests/EveryTest.h"

// Reporting an error mustn't start a process that keeps the game's files open. It would still lock the world when the
// player starts the game again.
TEST(ErrorTrap, KeepsNothingOpenForTheSakeOfAnError) {
  expectError("no such hero");
  int ends[2];
  ASSERT_EQ(pipe(ends), 0);
  trycall([] { throw std::runtime_error("no such hero"); });
  close(ends[1]);
  pollfd reader{ends[0], 0, 0};
  EXPECT_EQ(poll(&reader, 1, 1000), 1) << "another process has kept the pipe open";
  close(ends[0]);
}

static void lookUpHero() { throw std::runtime_error("no such hero"); }

// Finding line numbers takes long, so a player's game names only the functions.
TEST(ErrorTrap, NamesTheFunctionsAtOnce) {
  expectError("no such hero");
  TrappedError told;
  setTrapHandler([&](const TrappedError& error) { told = error; });
  describeThrowsByLine(false);
  trycall([] { lookUpHero(); });
  describeThrowsByLine(true);
  EXPECT_THAT(told.message, testing::MatchesRegex("test_foundation\\+0x[0-9a-f]+: no such hero"));
  EXPECT_THAT(told.traceback, testing::HasSubstr(" lookUpHero()\n"));
  EXPECT_THAT(told.traceback, testing::Not(testing::HasSubstr("main")));
}

TEST(ErrorTrap, NamesThePlaceAndTellsARepeatedErrorOnceAMinute) {
  expectError("no such hero");
  std::vector<TrappedError> told;
  setLogSink([](LogLevel, std::string_view) {});
  setTrapHandler([&](const TrappedError& error) { told.push_back(error); });
  Clock::setManual(true);
  auto fail = [] { throw std::runtime_error("no such hero: H999"); };
  for (int i = 0; i < 3; ++i) EXPECT_FALSE(trycall(fail));
  ASSERT_EQ(told.size(), 1u);
  EXPECT_EQ(told[0].description, "no such hero: H999");
  EXPECT_EQ(told[0].message,
            "tests/foundation/ErrorTrapTest.cpp:" + std::to_string(__LINE__ - 5) + ": no such hero: H999");

  Clock::step(60000);
  trycall(fail);
  EXPECT_EQ(told.size(), 2u);
  EXPECT_TRUE(trycall([] {}));
  Clock::setManual(false);
  setTrapHandler({});
  setLogSink({});
}
