#include "bench/bench_server/BenchWorld.h"
#include "server/core/GameServer.h"

namespace {

void pageantEnter(benchmark::State& state) { BenchWorld::measure(state, 42600); }
BENCHMARK(pageantEnter);

void pageantThrone(benchmark::State& state) { BenchWorld::measure(state, 42607); }
BENCHMARK(pageantThrone);

}  // namespace
