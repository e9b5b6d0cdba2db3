#include "bench/bench_server/BenchWorld.h"
#include "server/features/contests/tournament/Heat.h"

namespace {

void tournamentReports(benchmark::State& state) {
  // The first look fights the battles of the veteran's heat, so it isn't measured.
  BenchWorld::get().getServer().ask(BenchWorld::get().getVeteran().getId(), 41815);
  BenchWorld::measure(state, 41815);
}
BENCHMARK(tournamentReports);

// Fights all 167 battles of a heat at once, as after a jump of the clock.
void tournamentWholeHeat(benchmark::State& state) {
  GameServer& server = BenchWorld::get().getServer();
  int64_t applyEnd = server.now() - 3 * 86400;
  for (auto _ : state)
    server.perform([&] {
      tournament::Heat heat(server, --applyEnd);
      heat.gatherField(60);
      heat.playDueRounds();
    });
}
BENCHMARK(tournamentWholeHeat)->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace
