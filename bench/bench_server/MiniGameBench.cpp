#include "bench/bench_server/BenchWorld.h"
#include "database/DataReader.h"
#include "foundation/Json.h"
#include "qel/rules/miniGame/PlaneWaves.h"
#include "server/core/Record.h"

namespace {

// Reports a flight in which the player has shot down all that appears in the level.
void arcadeFinishFlight(benchmark::State& state) {
  const Value& level = DataReader::requireRecordById("MiniPlanePoint", "Plane_Club");
  Value planes = Value::list();
  for (const PlaneWaves::Arrival& arrival : PlaneWaves::plan(level["Wave"], 0)) planes.add(arrival.enemyId);
  const Value result = Value::map({{"isWin", true}, {"planes", planes}, {"rewards", Value::list()}});
  BenchWorld::measure(state, 12320, writeJson(Value::map({{"game", "ClubPlane"}, {"result", result}})),
                      [](Record& veteran) {
                        veteran.set("miniGameRun", Value::map({{"game", "ClubPlane"}, {"beganAt", 0}}));
                      });
}
BENCHMARK(arcadeFinishFlight);

void arcadeEventBoard(benchmark::State& state) {
  BenchWorld::measure(state, 10901, R"({"activityId":"PlaneWar","from":1,"to":20})");
}
BENCHMARK(arcadeEventBoard);

}  // namespace
