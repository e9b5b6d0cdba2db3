#include "bench/bench_server/BenchWorld.h"
#include "foundation/Json.h"
#include "qel/rules/RankType.h"
#include "server/core/GameServer.h"
#include "server/features/contests/pageant/PageantSeason.h"
#include "server/player/Inventory.h"
#include "server/world/Calendar.h"

namespace {

void pageantEnter(benchmark::State& state) { BenchWorld::measure(state, 42600); }
BENCHMARK(pageantEnter);

void pageantThrone(benchmark::State& state) { BenchWorld::measure(state, 42607); }
BENCHMARK(pageantThrone);

// Moves the clock on to the next vote, unless one is running. Returns the vote's round.
int waitForPageantVote(GameServer& server) {
  while (true) {
    const CalendarPhase phase = Calendar::now(server, PageantSeason::kCalendar);
    if (const int round = PageantSeason::findRound(phase.name); round >= 0 && phase.end - server.now() > 600)
      return round;
    server.shiftClock(phase.end - server.now());
    server.catchUp();
  }
}

void pageantGive(benchmark::State& state) {
  const std::string roundId = PageantSeason::getRoundId(waitForPageantVote(BenchWorld::get().getServer()));
  const Value gift = Value::map({{"roundId", roundId}, {"sideId", 1}, {"itemId", "IM_PageantRose"}, {"count", 10}});
  BenchWorld::measure(state, 42602, writeJson(gift),
                      [](Record& veteran) { Inventory::give(veteran, "IM_PageantRose", 10); });
}
BENCHMARK(pageantGive);

void pageantListFans(benchmark::State& state) {
  GameServer& server = BenchWorld::get().getServer();
  const int round = waitForPageantVote(server);
  const PageantSeason season(server, server.now());
  const Value page =
      Value::map({{"rankType", season.isCross() ? RankType::kBeautyPageantFansPerson : RankType::kBeautyPageantFans},
                  {"subId", PageantRules::getFansId(season.getHeroine(round, 1), PageantSeason::getRoundId(round))},
                  {"first", 1},
                  {"last", 20}});
  BenchWorld::measure(state, 42606, writeJson(page));
}
BENCHMARK(pageantListFans);

}  // namespace
