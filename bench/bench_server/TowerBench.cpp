/*
 * Measures two tower requests for the veteran. Both first move the shared server's clock out of
 * the tower's rest, then hand `measure` a callback that begins a tower day.
 */
#include "bench/bench_server/BenchWorld.h"
#include "server/features/challenges/tower/TowerFloors.h"

namespace {

void leaveTowerRest() {
  // Whole days keep the time of day; outside a rest nothing moves.
  GameServer& server = BenchWorld::get().getServer();
  while (TowerPhase::at(server.now()).isRest()) server.shiftClock(86400);
}

void towerFirstVisit(benchmark::State& state) {
  leaveTowerRest();
  BenchWorld::measure(state, 11101, "{}", [](Record& veteran) { TowerClimber::catchUp(veteran).beginDay(18); });
}
BENCHMARK(towerFirstVisit);

void towerOneKey(benchmark::State& state) {
  leaveTowerRest();
  BenchWorld::measure(state, 11117, "{}", [](Record& veteran) {
    TowerClimber climber = TowerClimber::catchUp(veteran);
    climber.beginDay(19);
    TowerFloors::arrive(climber);
  });
}
BENCHMARK(towerOneKey);

}  // namespace
