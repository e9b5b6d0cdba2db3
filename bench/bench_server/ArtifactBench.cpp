#include "bench/bench_server/BenchWorld.h"
#include "server/features/heroes/artifact/Nursery.h"
#include "server/player/Inventory.h"

namespace {

void artifactFeed(benchmark::State& state) {
  BenchWorld::measure(state, 11211, R"({"artifactId":"Arti_H003","amount":1})", [](Record& veteran) {
    Inventory::give(veteran, "IR_ArtiUp", 3);
    Inventory::give(veteran, "IR_Gold", 800);
    veteran.set("develop.artifacts.Arti_H003.exp", 0);
  });
}
BENCHMARK(artifactFeed);

void artifactAllTours(benchmark::State& state) {
  BenchWorld::measure(state, 14520, "{}", [](Record& veteran) {
    Inventory::give(veteran, "IR_TourPower", 5 - Inventory::count(veteran, "IR_TourPower"));
    veteran.set("develop.nursery.tourRecord.breakRecord.artifactId", "");
  });
}
BENCHMARK(artifactAllTours);

void artifactPublicWishes(benchmark::State& state) { BenchWorld::measure(state, 14515); }
BENCHMARK(artifactPublicWishes);

// Publishes a kid's wish for a partner, the heaviest request of the heroines. The server also draws a townsman who will
// accept the wish later, and gives the townsman a kid for it.
void artifactPublishWish(benchmark::State& state) {
  BenchWorld::measure(state, 14509, R"({"kidUid":"benchKid"})", [](Record& veteran) {
    Nursery(veteran).put(ArtifactKidCategory::kGraduated, "benchKid",
                         Value::map({{"configId", "Kid1"}, {"name", "Alna"}, {"rarity", 12}, {"level", 8}}));
  });
}
BENCHMARK(artifactPublishWish);

}  // namespace
