#include "bench/bench_server/BenchWorld.h"

namespace {

// The first visit of a season ranks the townsfolk.
void measureAfterFirstVisit(benchmark::State& state, int operation, const char* params = "{}") {
  BenchWorld::get().getServer().ask(BenchWorld::get().getVeteran().getId(), 13701);
  BenchWorld::measure(state, operation, params);
}

void clubArenaVisit(benchmark::State& state) { measureAfterFirstVisit(state, 13701); }
BENCHMARK(clubArenaVisit);

void clubArenaMembers(benchmark::State& state) { measureAfterFirstVisit(state, 13717, R"({"start":1,"end":20})"); }
BENCHMARK(clubArenaMembers);

}  // namespace
