#include "bench/bench_server/BenchWorld.h"
#include "foundation/Json.h"
#include "server/features/heroes/equip/Equips.h"
#include "server/player/Inventory.h"

namespace {

// Fills the bag with spare pieces. Their uids are "1001" and on.
void fillEquipBag(Record& veteran) {
  for (int uid = 1001; Equips::getRoom(veteran) > 0; ++uid)
    if (const std::string key = std::to_string(uid); !veteran.get({"develop", "equips", key}))
      veteran.set({"develop", "equips", key}, parseJson(R"({"id":"E003","level":30,"star":2,"owner":"","ts":1})"));
}

// Measures with a full bag, and then puts the veteran's bag and heroes back for the benchmarks that follow.
void measureWithFullBag(benchmark::State& state, int operation, const Value& params, void (*prepare)(Record&)) {
  BenchWorld& world = BenchWorld::get();
  const Value before = world.getVeteran()["develop"];
  BenchWorld::measure(state, operation, writeJson(params), [prepare](Record& veteran) {
    fillEquipBag(veteran);
    if (prepare) prepare(veteran);
  });
  world.getServer().perform([&] { world.getVeteran().set("develop", before); });
}

void equipLevelAll(benchmark::State& state) {
  measureWithFullBag(state, 41006, Value::map({{"heroId", "H015"}}), [](Record& veteran) {
    Equips::wear(veteran, "H015", "1001");
    Equips::raiseTo(veteran, "1001", 1, 6);
    Inventory::give(veteran, "IR_Gold", 200000);
    Inventory::give(veteran, "IM_SoulCrystal", 400);
  });
}
BENCHMARK(equipLevelAll);

void equipDecomposeFiveHundred(benchmark::State& state) {
  Value uids = Value::list();
  for (int uid = 1001; uid <= 1500; ++uid) uids.add(std::to_string(uid));
  measureWithFullBag(state, 41010, Value::map({{"equipUids", uids}}), nullptr);
}
BENCHMARK(equipDecomposeFiveHundred);

}  // namespace
