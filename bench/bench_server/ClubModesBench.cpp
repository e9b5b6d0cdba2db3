#include "bench/bench_server/BenchWorld.h"
#include "database/DataReader.h"
#include "server/core/Accounts.h"

namespace {

void clubBossEnter(benchmark::State& state) { BenchWorld::measure(state, 42101); }
BENCHMARK(clubBossEnter);

void clubBossMembers(benchmark::State& state) { BenchWorld::measure(state, 42110); }
BENCHMARK(clubBossMembers);

void clubBossPasses(benchmark::State& state) {
  BenchWorld::measure(state, 42112, R"({"pointId":"ClubBoss1","start":1,"end":10})");
}
BENCHMARK(clubBossPasses);

void clubPackRanks(benchmark::State& state) { BenchWorld::measure(state, 42124, R"({"start":1,"end":20})"); }
BENCHMARK(clubPackRanks);

void clubWarEnter(benchmark::State& state) { BenchWorld::measure(state, 15301); }
BENCHMARK(clubWarEnter);

void clubWarRanks(benchmark::State& state) {
  BenchWorld::measure(state, 15309, R"({"businessType":"CLUBBATTLE","rankType":113,"start":1,"end":20})");
}
BENCHMARK(clubWarRanks);

void clubDuelEnter(benchmark::State& state) { BenchWorld::measure(state, 15101); }
BENCHMARK(clubDuelEnter);

void clubDuelRanks(benchmark::State& state) {
  BenchWorld::measure(state, 15103, R"({"businessType":"CLUBPK101","rankType":110})");
}
BENCHMARK(clubDuelRanks);

// The veteran takes part in the clubs' modes, stays away for a month, and then looks at each mode. The time includes
// all that the other features settle in that month. Needs a server of its own, since the clock can't be put back.
void clubModesAfterAMonth(benchmark::State& state) {
  for (auto _ : state) {
    state.PauseTiming();
    const Ref<GameServer> server = make<GameServer>();
    server->start();
    const std::string rid = Accounts::letIn(*server, "veteran").rid;
    for (const int operation : {42101, 42120, 15301, 15303, 15101}) server->ask(rid, operation);
    for (const auto& [fortId, fort] : DataReader::getDataTable("ClubBattleFort").entries())
      server->ask(rid, 15306, Value::map({{"fortId", fortId}}));
    server->shiftClock(31 * 86400);
    state.ResumeTiming();
    for (const int operation : {42101, 42120, 15301, 15101}) server->ask(rid, operation);
    state.PauseTiming();
    server->stop();
    state.ResumeTiming();
  }
}
BENCHMARK(clubModesAfterAMonth)->Iterations(1);

}  // namespace
