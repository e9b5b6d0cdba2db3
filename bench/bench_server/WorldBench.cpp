#include "bench/bench_server/BenchWorld.h"
#include "foundation/Json.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/core/Accounts.h"
#include "server/core/Call.h"
#include "server/player/Shares.h"
#include "server/player/Tasks.h"
#include "server/world/Board.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int kBenchOperation = 999, kLargeBoard = 9001, kLargeBoardRows = 100000;

void worldPlainRequest(benchmark::State& state) { BenchWorld::measure(state, 10603); }
BENCHMARK(worldPlainRequest);

void worldPlayerCard(benchmark::State& state) { BenchWorld::measure(state, 10618, R"({"rid":"town_300"})"); }
BENCHMARK(worldPlayerCard);

void worldTakeTask(benchmark::State& state) {
  BenchWorld::measure(state, 10616, R"({"taskId":"Daily_Login"})",
                      [](Record& veteran) { Tasks::restart(veteran, Tasks::kDailyType); });
}
BENCHMARK(worldTakeTask);

// Fills a board with 100,000 rows, and returns the server. The 10,000 players of `BenchWorld` have the first places,
// and the veteran one in the middle.
GameServer& fillLargeBoard() {
  BenchWorld& world = BenchWorld::get();
  GameServer& server = world.getServer();
  server.perform([&] {
    Board board(server, kLargeBoard);
    if (board.getTotal() > 0) return;
    const std::vector<std::string>& rids = world.getPlayers();
    for (size_t i = 0; i < kLargeBoardRows; ++i)
      board.set(i < rids.size() ? rids[i] : "gone" + std::to_string(i), {kLargeBoardRows - static_cast<int64_t>(i)});
    board.set(world.getVeteran().getId(), {kLargeBoardRows / 2});
  });
  return server;
}

// Reads a random page each time, with players whom the server doesn't have in memory.
void worldBoardPageOf50(benchmark::State& state) {
  fillLargeBoard().answer(kBenchOperation, [](Call& call) {
    const int64_t first = Random::shared().random(9950);
    return Board(call.server, kLargeBoard).describePage(first, first + 49, call.player.getId());
  });
  BenchWorld::measure(state, kBenchOperation);
}
BENCHMARK(worldBoardPageOf50);

void worldBoardScoreAndOwnPlace(benchmark::State& state) {
  fillLargeBoard().answer(kBenchOperation, [](Call& call) {
    Board board(call.server, kLargeBoard);
    board.set(call.player.getId(), {Random::shared().random(kLargeBoardRows)});
    return Value(board.getPlace(call.player.getId()));
  });
  BenchWorld::measure(state, kBenchOperation);
}
BENCHMARK(worldBoardScoreAndOwnPlace);

// Reads the board from the file, as when it is first used after a start.
void worldBoardFirstUse(benchmark::State& state) {
  Store& store = fillLargeBoard().getStore();
  for (auto _ : state) BoardTable(store.getDatabase()).open(std::to_string(kLargeBoard) + '/');
}
BENCHMARK(worldBoardFirstUse)->Iterations(3);

void worldFightAtOnce(benchmark::State& state) {
  GameServer& server = BenchWorld::get().getServer();
  auto teamOf = [&](const char* rid) {
    const Ref<Record> player = server.findPlayer(rid);
    return BattleTeams::build(*player, BattleTeams::getMainTeam(*player));
  };
  for (auto _ : state) Battles::fight(Battles::between(teamOf("town_200"), teamOf("town_201"), {}));
}
BENCHMARK(worldFightAtOnce);

// Settles a month of all features, with a mail a day for a hundred players.
void worldSettleAMonth(benchmark::State& state) {
  const Topics::Extra daily(
      Operations().on(Calendar::kPhaseEnd, "Day", [](GameServer& server, const CalendarPhase& day) {
        for (const Board::Row& row : Board(server, kLargeBoard).getRows(1, 100))
          Mail::send(server, row.id, {.rewards = "1", .key = "day" + std::to_string(day.run)});
      }));
  GameServer& server = fillLargeBoard();
  for (auto _ : state) {
    server.shiftClock(31 * 86400);
    server.ask(BenchWorld::get().getVeteran().getId(), 10603);
  }
}

void worldFirstStart(benchmark::State& state) {
  for (auto _ : state) {
    const auto server = make<GameServer>();
    Accounts::letIn(*server, Shares::kVeteranAccount);
    if (state.range(0))
      server->perform([&] {
        for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) server->findPlayer(townsman.rid);
      });
  }
}
BENCHMARK(worldFirstStart)->ArgName("withAllTownsfolk")->Arg(0)->Arg(1);

// Stands last, since it moves the clock for all benchmarks that come after it.
BENCHMARK(worldSettleAMonth)->Iterations(1);

}  // namespace
