#include "bench/bench_server/BenchWorld.h"
#include "server/player/Inventory.h"

namespace {

void collectionMakeFood(benchmark::State& state) {
  BenchWorld::measure(state, 10215, R"({"heroId":"H001","favorId":"H001_Buns"})", [](Record& veteran) {
    veteran.erase("collection.heroes.H001.favors.H001_Buns");
    Inventory::give(veteran, "IM_FoodRice", 8);
    Inventory::give(veteran, "IM_FoodHoney", 3);
  });
}
BENCHMARK(collectionMakeFood);

void collectionEnter(benchmark::State& state) {
  BenchWorld::measure(state, 11603, "{}", [](Record&) {});
}
BENCHMARK(collectionEnter);

void garageKitRaiseFigure(benchmark::State& state) {
  BenchWorld::measure(state, 41301, R"({"schoolId":"School_1","layerId":"School_1_Upper","garageKitId":"Kit_H009"})",
                      [](Record& veteran) {
                        veteran.set("garageKit.figures.Kit_H009", 4);
                        Inventory::give(veteran, "IM_KitH009", 4);
                        Inventory::give(veteran, "IR_Gold", 40'000);
                      });
}
BENCHMARK(garageKitRaiseFigure);

}  // namespace
