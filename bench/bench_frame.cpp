// Measures the way between game and server: how many requests a second are sent over loopback, carried out, saved and
// answered, and how long it takes to read and to write a player's whole data.

#include <benchmark/benchmark.h>

#include "database/DataReader.h"
#include "engine/net/Network.h"
#include "foundation/Json.h"
#include "qel/base/server/GameServerAgent.h"
#include "server/core/Accounts.h"
#include "server/core/Call.h"
#include "server/player/Inventory.h"

namespace {

// The benchmark registers its own handler for this request number, in `request` below.
constexpr int kBuy = 99901;

// Makes about 200 KB of data, like the heroes, items and stages of an advanced player.
Value makePlayer() {
  Value heroes, items, stages;
  for (int i = 0; i < 200; ++i)
    heroes.set("hero" + std::to_string(i),
               Value::map({{"id", "H" + std::to_string(100 + i)},
                           {"level", 80 + i % 20},
                           {"quality", 52},
                           {"star", 5},
                           {"exp", 123456 + i},
                           {"combat", 98765.5 + i},
                           {"skills", Value::list({80, 81, 82, 83, 84})},
                           {"equips", Value::map({{"1", "E1001"}, {"2", "E1002"}, {"3", "E1003"}, {"4", "E1004"}})},
                           {"soul", Value::map({{"level", 12}, {"star", 3}, {"exp", 4500}})}}));
  for (int i = 0; i < 1100; ++i)
    items.set("IM_Item" + std::to_string(i), Value::map({{"count", i * 37}, {"acquireTime", 1766000000 + i}}));
  // Twenty stages to a chapter make 90 chapters, from M10P0 to M99P19.
  for (int i = 0; i < 1800; ++i)
    stages.set("M" + std::to_string(10 + i / 20) + "P" + std::to_string(i % 20),
               Value::map({{"stars", 3}, {"times", i % 5}, {"best", 93.25}, {"passed", true}}));
  return Value::map({{"develop", heroes}, {"bag", Value::map({{"items", items}})}, {"stages", stages}});
}

void decodePlayer(benchmark::State& state) {
  // The player is wrapped like a server's answer and written once before the loop, so only the
  // parsing is timed.
  std::string answer =
      writeJson(Value::map({{"seq", 1}, {"resCode", 0}, {"data", Value::map({{"player", makePlayer()}})}}));
  for (auto _ : state) benchmark::DoNotOptimize(parseJson(answer));
  state.counters["KB"] = static_cast<double>(answer.size()) / 1024;
}
BENCHMARK(decodePlayer)->Unit(benchmark::kMillisecond);

void encodePlayer(benchmark::State& state) {
  Value player = makePlayer();
  for (auto _ : state) benchmark::DoNotOptimize(writeJson(player));
}
BENCHMARK(encodePlayer)->Unit(benchmark::kMillisecond);

// Finds a record that has been read before.
void findRecord(benchmark::State& state) {
  // The first call does the reading, so that the loop times only the finding.
  DataReader::getRecordById("UnlockSystem", "Arena_System");
  // Passing the address keeps the call from being optimised away without copying the record.
  for (auto _ : state) benchmark::DoNotOptimize(&DataReader::getRecordById("UnlockSystem", "Arena_System"));
}
BENCHMARK(findRecord);

// Keeps `open` requests under way at once. Each takes gold from the bag.
void request(benchmark::State& state) {
  auto server = make<GameServer>();
  server->start();
  server->answer(kBuy, [](Call& call) {
    Inventory::take(call.player, "IR_Gold", call.integer("count", 1, 99));
    return Value::map({{"bought", 1}});
  });
  std::string uid = Accounts::findOrMake(*server, "bench").uid, rid = uid + "_1";
  std::string token = Accounts::giveToken(*server, uid);
  // Each request takes one gold, so a billion won't run out during the measurement.
  Inventory::give(*Accounts::makePlayer(*server, uid, rid), "IR_Gold", 1000000000);
  server->getStore().save();

  GameServerAgent* agent = GameServerAgent::getInstance();
  agent->setAccountToken(token);
  bool isReady = false;
  // Logs in as soon as the connection stands. The loop below waits for that answer, so no purchase
  // is sent before the login is done.
  agent->connect("127.0.0.1", server->getGamePort(), [&] {
    agent->sendRequest(
        {10001, Value::map({{"rid", rid}, {"token", token}}), [&](const Response&) { isReady = true; }, {}}, false);
  });
  while (!isReady) Network::wait(1);

  int64_t answered = 0, sent = 0;
  // Only successful answers are counted, so the waiting loops below rely on purchases succeeding.
  Request buy{kBuy, Value::map({{"count", 1}}), [&](const Response& r) { answered += r.isSuccess(); }, {}};
  // With 20 open, the first round sends 20 and waits for at least one answer, and later rounds
  // replace just what was answered. One round may take in several answers, so the `requests`
  // counter tells the throughput, not the time of a round.
  for (auto _ : state) {
    while (sent < answered + state.range(0)) agent->sendRequest(buy, false), ++sent;
    const int64_t before = answered;
    while (answered == before) Network::wait(1);
  }
  while (answered < sent) Network::wait(1);
  state.counters["requests"] = benchmark::Counter(static_cast<double>(answered), benchmark::Counter::kIsRate);
  // The client goes before the server that it is connected to.
  GameServerAgent::dropInstance();
  server->stop();
}
// Real time includes waiting for the network, which processor time would leave out of the rate.
BENCHMARK(request)->ArgName("open")->Arg(1)->Arg(20)->UseRealTime()->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
