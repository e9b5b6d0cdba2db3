#include "bench/bench_server/BenchWorld.h"

namespace {

void ladderVisit(benchmark::State& state) { BenchWorld::measure(state, 41601); }
BENCHMARK(ladderVisit);

void friendRoomList(benchmark::State& state) {
  BenchWorld::measure(state, 41612, R"({"type":"club","start":1,"end":50})");
}
BENCHMARK(friendRoomList);

void friendRoomHeartbeat(benchmark::State& state) { BenchWorld::measure(state, 41610); }
BENCHMARK(friendRoomHeartbeat);

}  // namespace
