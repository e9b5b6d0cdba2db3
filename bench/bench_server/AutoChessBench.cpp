#include "bench/bench_server/BenchWorld.h"
#include "foundation/Json.h"

namespace {

void autoChessWonStage(benchmark::State& state) {
  BenchWorld::measure(state, 41909, "{}", [](Record& veteran) {
    veteran.set("fightCardPlayData.inGame", true);
    veteran.set("fightCardPlayData.stageId", 1);
    veteran.set("fightCardPlayData.fight", parseJson(R"({"1":{"id":"Card_H002"}})"));
  });
}
BENCHMARK(autoChessWonStage);

// Turns up a reward card at the end of a run. The reward goes into the bag, so the strength of all heroes is worked out
// anew.
void autoChessFlop(benchmark::State& state) {
  BenchWorld::measure(state, 41910, "{}", [](Record& veteran) {
    veteran.set("fightCardPlayData.hasFlops", true);
    veteran.set("fightCardPlayData.flopCount", 0);
  });
}
BENCHMARK(autoChessFlop);

void autoChessTableCard(benchmark::State& state) {
  BenchWorld::measure(state, 41913, R"({"cardId":"Card_H001","quality":1,"slotId":4})");
}
BENCHMARK(autoChessTableCard);

void autoChessRanking(benchmark::State& state) {
  BenchWorld::measure(state, 41911, R"({"rankType":65,"start":1,"end":20})");
}
BENCHMARK(autoChessRanking);

}  // namespace
