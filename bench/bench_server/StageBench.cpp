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

void hardStageEnter(benchmark::State& state) {
  BenchWorld::measure(state, 10401,
                      R"({"mapId":"HM01","pointId":"HM01P04","params":{"firstBattle":true,"currTeam":"sunTeam",
      "sunTeam":{"waves":[{"1":"H001","2":"H003"}]},"moonTeam":{"waves":[{"1":"H006","2":"H008"}]}}})",
                      [](Record&) {});
}
BENCHMARK(hardStageEnter);

void adventureOpenBox(benchmark::State& state) {
  BenchWorld::measure(state, 10418, R"({"pay":true})",
                      [](Record& veteran) { Inventory::give(veteran, "IR_Diamond", 10); });
}
BENCHMARK(adventureOpenBox);

}  // namespace
