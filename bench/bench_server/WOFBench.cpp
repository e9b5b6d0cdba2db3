/*
 * Measures request 42702 with a range of 20 by 20, after one unmeasured 42701 in the same play
 * mode.
 */
#include "bench/bench_server/BenchWorld.h"
#include "foundation/Json.h"

namespace {

void wofLargestRegion(benchmark::State& state) {
  BenchWorld& world = BenchWorld::get();
  world.getServer().ask(world.getVeteran().getId(), 42701, parseJson(R"({"playMode":"1"})"));
  BenchWorld::measure(state, 42702, R"({"playMode":"1","pos":[9,9],"range":[20,20]})");
}
BENCHMARK(wofLargestRegion);

}  // namespace
