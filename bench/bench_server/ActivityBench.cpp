#include "bench/bench_server/BenchWorld.h"
#include "server/features/events/activity/ActivityTasks.h"
#include "server/player/Deeds.h"

namespace {

void restartActivityTasks(Record& veteran) {
  Activities::renew(veteran);
  for (const char* type : {"TASK", "LOOPTASK"})
    for (RunningActivity& activity : Activities::findByType(veteran, type)) ActivityTasks::restart(activity);
}

// Measures the counting of a won stage. Many tasks count won stages, and all of them are open here.
void activityCountDeed(benchmark::State& state) {
  Record& veteran = BenchWorld::get().getVeteran();
  for (auto _ : state) {
    state.PauseTiming();
    restartActivityTasks(veteran);
    BenchWorld::get().getServer().perform({});
    state.ResumeTiming();
    Deeds::note(veteran, "stageWon", 1, "M01P01");
  }
  BenchWorld::get().getServer().perform({});
}
BENCHMARK(activityCountDeed)->Iterations(500);

void activitySendAll(benchmark::State& state) { BenchWorld::measure(state, 42400); }
BENCHMARK(activitySendAll);

}  // namespace
