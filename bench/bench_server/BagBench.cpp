#include "bench/bench_server/BenchWorld.h"
#include "server/player/Inventory.h"

namespace {

void bagOpenChests(benchmark::State& state) {
  BenchWorld::measure(state, 10612, R"({"itemId":"IM_ChestRandom","count":999})",
                      [](Record& veteran) { Inventory::give(veteran, "IM_ChestRandom", 999); });
}
BENCHMARK(bagOpenChests);

}  // namespace
