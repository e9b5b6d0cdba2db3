#include "bench/bench_server/BenchWorld.h"
#include "server/features/contests/clubArena/ClubArenaLadder.h"

namespace {

// Measures a request after the season's first visit, which takes longer since it ranks the townsfolk.
void measureAfterFirstVisit(benchmark::State& state, int operation, const char* params = "{}") {
  BenchWorld::get().getServer().ask(BenchWorld::get().getVeteran().getId(), 13701);
  BenchWorld::measure(state, operation, params);
}

void clubArenaVisit(benchmark::State& state) { measureAfterFirstVisit(state, 13701); }
BENCHMARK(clubArenaVisit);

// Measures a season's first visit, which ranks the townsfolk.
void clubArenaFirstVisit(benchmark::State& state) {
  BenchWorld::measure(state, 13714, "{}", [](Record& veteran) {
    ClubArenaLadder(veteran.getServer()).clear();
    veteran.getServer().getStore().findOrMake("clubArena", "season")->erase("run");
  });
}
BENCHMARK(clubArenaFirstVisit)->Iterations(5);

void clubArenaMembers(benchmark::State& state) { measureAfterFirstVisit(state, 13717, R"({"start":1,"end":20})"); }
BENCHMARK(clubArenaMembers);

}  // namespace
