#include "bench/bench_server/BenchWorld.h"
#include "qel/rules/PeakBattleRules.h"

namespace {

void peakBattleMatch(benchmark::State& state) {
  GameServer& server = BenchWorld::get().getServer();
  while (!PeakBattleRules::isBattleDay(server.now()) || !PeakBattleRules::isBattleTime(server.now()))
    server.shiftClock(3600);
  BenchWorld::measure(state, 15802, "{}", [](Record& veteran) { veteran.set("playerTopBattle.rival.until", 0); });
}
BENCHMARK(peakBattleMatch);

}  // namespace
