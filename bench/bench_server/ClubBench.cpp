#include "bench/bench_server/BenchWorld.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/world/Count.h"

namespace {

void clubList(benchmark::State& state) { BenchWorld::measure(state, 42003, R"({"start":1,"end":20})"); }
BENCHMARK(clubList);

void clubMembers(benchmark::State& state) { BenchWorld::measure(state, 42011); }
BENCHMARK(clubMembers);

void clubCandidates(benchmark::State& state) { BenchWorld::measure(state, 42018); }
BENCHMARK(clubCandidates);

void clubBoostInfo(benchmark::State& state) { BenchWorld::measure(state, 42033); }
BENCHMARK(clubBoostInfo);

void clubBoostAll(benchmark::State& state) {
  BenchWorld::measure(state, 42037, "{}", [](Record& veteran) {
    Count(veteran, "ClubTrainGive").restart();
    for (const std::string& rid : Clubs::getMembers(*Clubs::of(veteran)))
      Count(*veteran.getServer().findPlayer(rid), "ClubTrainReceive").restart();
  });
}
BENCHMARK(clubBoostAll);

}  // namespace
