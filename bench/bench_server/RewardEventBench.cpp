#include "bench/bench_server/BenchWorld.h"
#include "server/features/events/activity/ActivityTasks.h"

namespace {

void finishFirstCarnivalDay(Record& veteran) {
  Activities::renew(veteran);
  for (const char* id : {"Carnival_1A", "Carnival_1B"}) {
    RunningActivity tab = Activities::find(veteran, id).value();
    ActivityTasks::restart(tab);
    for (const Value& task : Activities::getRowsOf("ActivityTask", id).items())
      ActivityTasks::finish(tab, task["Id"].text(), false);
  }
}

void carnivalClaimAll(benchmark::State& state) {
  BenchWorld& world = BenchWorld::get();
  while (!Activities::find(world.getVeteran(), "Carnival")) {
    world.getServer().shiftClock(86400);
    world.getServer().ask(world.getVeteran().getId(), 42400);
  }
  BenchWorld::measure(
      state, 42402,
      R"({"activityId":"Carnival","params":{"doActivityType":102,"subActivitys":["Carnival_1A","Carnival_1B"]}})",
      finishFirstCarnivalDay);
}
BENCHMARK(carnivalClaimAll);

}  // namespace
