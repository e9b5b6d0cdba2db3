#include "bench/bench_server/BenchWorld.h"
#include "server/player/Inventory.h"

namespace {

void recruitFiftyHeroes(benchmark::State& state) {
  BenchWorld::measure(state, 40901, R"({"drawID":"DrawCard_Diamond_50"})",
                      [](Record& veteran) { Inventory::give(veteran, "IM_DiamondDraw", 50); });
}
BENCHMARK(recruitFiftyHeroes);

void recruitFiftyCapsules(benchmark::State& state) {
  const Value pieces = BenchWorld::get().getVeteran().get("develop.equips");
  BenchWorld::measure(state, 40901, R"({"drawID":"DrawCard_Equip_50"})", [&](Record& veteran) {
    veteran.set("develop.equips", pieces);
    Inventory::give(veteran, "IM_EquipDraw", 50);
  });
}
BENCHMARK(recruitFiftyCapsules);

}  // namespace
