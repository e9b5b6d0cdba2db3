#include "bench/bench_server/BenchWorld.h"
#include "server/player/Inventory.h"

namespace {

void stageSweepFifty(benchmark::State& state) {
  BenchWorld::measure(state, 10404, R"({"mapId":"M02","pointId":"M02P01","times":50})",
                      [](Record& veteran) { Inventory::give(veteran, "IR_Power", 300); });
}
BENCHMARK(stageSweepFifty);

void stageEnter(benchmark::State& state) {
  BenchWorld::measure(state, 10401, R"({"mapId":"M03","pointId":"M03P06"})", [](Record&) {});
}
BENCHMARK(stageEnter);

}  // namespace
