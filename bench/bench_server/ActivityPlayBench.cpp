#include "bench/bench_server/BenchWorld.h"
#include "server/player/Deeds.h"

namespace {

// Measures the counting of spent energy. It counts in the contest of the clubs, for the player and for the player's
// club.
void playCountEnergy(benchmark::State& state) {
  Record& veteran = BenchWorld::get().getVeteran();
  for (auto _ : state) {
    Deeds::note(veteran, Deeds::kItemSpent, 6, "IR_Power");
    state.PauseTiming();
    BenchWorld::get().getServer().perform({});
    state.ResumeTiming();
  }
}
BENCHMARK(playCountEnergy)->Iterations(500);

void playRefreshMyth(benchmark::State& state) { BenchWorld::measure(state, 42401, R"({"activityId":"Myth"})"); }
BENCHMARK(playRefreshMyth);

void playRankClubMembers(benchmark::State& state) {
  BenchWorld::measure(state, 42403, R"({"activityId":"Myth","childId":"MythClubs","first":1,"last":20})");
}
BENCHMARK(playRankClubMembers);

}  // namespace
