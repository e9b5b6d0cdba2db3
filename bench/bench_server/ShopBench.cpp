#include "bench/bench_server/BenchWorld.h"
#include "server/player/Inventory.h"

namespace {

void shopDrawAll(benchmark::State& state) {
  BenchWorld::measure(state, 42200, "{}", [](Record& veteran) {
    const Value shops = veteran["shops"];
    for (const auto& [id, shop] : shops.entries()) veteran.set({"shops", id, "updateTime"}, 2);
  });
}
BENCHMARK(shopDrawAll);

void shopReadAll(benchmark::State& state) { BenchWorld::measure(state, 42200); }
BENCHMARK(shopReadAll);

void shopBuy(benchmark::State& state) {
  BenchWorld::measure(state, 42202, R"({"shopId":"Shop1","positionId":"Shop1_1","count":1})", [](Record& veteran) {
    veteran.set("shops.Shop1.positions.Shop1_1.stock", 1);
    Inventory::give(veteran, "IR_Gold", 10'000);
  });
}
BENCHMARK(shopBuy);

}  // namespace
