#include "bench/bench_server/BenchWorld.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Inventory.h"

namespace {

void growthRefineTenTimes(benchmark::State& state) {
  BenchWorld::measure(state, 10671, R"({"heroId":"H001","trainType":1,"numType":2})", [](Record& veteran) {
    Inventory::give(veteran, "IM_RefineElixir", 10);
    Inventory::give(veteran, "IR_Gold", 5000);
  });
}
BENCHMARK(growthRefineTenTimes);

void growthRebirthOfSkills(benchmark::State& state) {
  BenchWorld::measure(state, 10682, R"({"heroId":"H001"})",
                      [](Record& veteran) { Heroes::raiseTo(veteran, "H001", 60, 3); });
}
BENCHMARK(growthRebirthOfSkills);

}  // namespace
