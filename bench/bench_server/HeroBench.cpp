#include "bench/bench_server/BenchWorld.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Inventory.h"

namespace {

void heroRaiseAllSkills(benchmark::State& state) {
  BenchWorld::measure(state, 10654, R"({"heroId":"H001"})", [](Record& veteran) {
    Heroes::raiseTo(veteran, "H001", 60, 3);
    Inventory::give(veteran, "IR_SkillPoint", 150);
    Inventory::give(veteran, "IR_Gold", 1'000'000);
  });
}
BENCHMARK(heroRaiseAllSkills);

void heroFillTeam(benchmark::State& state) { BenchWorld::measure(state, 10214, R"({"teamType":"1"})"); }
BENCHMARK(heroFillTeam);

}  // namespace
