/*
 * Times two arena requests of the veteran, 11301 and 11302, after moving the server's clock to an
 * awake season of variant AS_2.
 */
#include "bench/bench_server/BenchWorld.h"
#include "server/features/contests/arena/ArenaLadder.h"
#include "server/world/Count.h"

namespace {

// Moves the clock on to an arena season of that variant, and puts the veteran on the season's ladder.
void awaitArenaSeason(std::string_view variant) {
  GameServer& server = BenchWorld::get().getServer();
  // Each step lands just past the current season's end, so seasons pass one by one until the
  // variant fits.
  while (ArenaLadder::isAsleep(server) || ArenaLadder::getSeason(server).variant != variant)
    server.shiftClock(ArenaLadder::getSeason(server).end - server.now() + 1);
  server.ask(BenchWorld::get().getVeteran().getId(), 11301);
}

void arenaVisit(benchmark::State& state) {
  awaitArenaSeason("AS_2");
  BenchWorld::measure(state, 11301);
}
BENCHMARK(arenaVisit);

void arenaTripleChallenge(benchmark::State& state) {
  awaitArenaSeason("AS_2");
  // The veteran must stand second, with the ladder's first shown as rival 1, whom the request
  // names.
  BenchWorld::measure(state, 11302, R"({"rival":1})", [](Record& veteran) {
    Count(veteran, "ArenaChallenge").add(1);
    Board ladder = ArenaLadder::open(veteran.getServer());
    if (ladder.getPlace(veteran.getId()) != 2) ladder.swapPlaces(veteran.getId(), ladder.findAt(2)->id);
    veteran.set("arena.shown.1", ladder.findAt(1)->id);
  });
}
BENCHMARK(arenaTripleChallenge);

}  // namespace
