#include "bench/bench_server/BenchWorld.h"
#include "foundation/StateMachine.h"
#include "server/features/challenges/teamBattle/CoopTeams.h"

namespace {

void teamBattleLenders(benchmark::State& state) {
  BenchWorld::measure(state, 13117, R"({"type":2,"start":1,"end":20})");
}
BENCHMARK(teamBattleLenders);

// The request also lets a townsman make a team and call the player to it.
void teamBattleOpen(benchmark::State& state) {
  BenchWorld::measure(state, 13101, "{}", [](Record& veteran) { CoopTeams::endAll(veteran.getServer()); });
}
BENCHMARK(teamBattleOpen);

void equipStageFill(benchmark::State& state) { BenchWorld::measure(state, 10452, R"({"secId":"StageEquip_SECT4"})"); }
BENCHMARK(equipStageFill);

void specialStageEnter(benchmark::State& state) {
  BenchWorld::measure(state, 41401, R"({"stageId":"Exp","pointId":"SpExp_1"})");
}
BENCHMARK(specialStageEnter);

void secretStageEnter(benchmark::State& state) { BenchWorld::measure(state, 15503, R"({"pointId":"Star_2_5"})"); }
BENCHMARK(secretStageEnter);

void practiceBegin(benchmark::State& state) { BenchWorld::measure(state, 12002, R"({"pointId":"Puzzle3"})"); }
BENCHMARK(practiceBegin);

}  // namespace
