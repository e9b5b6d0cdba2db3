#include "bench/bench_server/BenchWorld.h"
#include "foundation/Format.h"
#include "server/core/Accounts.h"
#include "tests/support/HostileClient.h"

namespace {

// What a player waits for a heartbeat while eight others ask for all of their data without end. At most 20 ms.
void heartbeatInAFlood(benchmark::State& state) {
  GameServer& server = BenchWorld::get().getServer();
  Guest honest(server, "honest");
  struct Flooder {
    std::unique_ptr<HostileClient> client;
    std::string question;
  };
  std::vector<Flooder> flooders;
  for (int i = 0; i < 8; ++i) {
    const Accounts::Access access = Accounts::letIn(server, "flooder" + std::to_string(i));
    flooders.push_back(
        {std::make_unique<HostileClient>(server.getGamePort()),
         StringFormat(R"({{"op":10001,"seq":1000,"params":{{"rid":"{}","token":"{}"}}}})", access.rid, access.token)});
    flooders.back().client->login(Value::map({{"rid", access.rid}, {"token", access.token}}));
  }
  for (auto _ : state) {
    state.PauseTiming();
    for (const Flooder& one : flooders) one.client->flood(one.question), one.client->isCutOff();
    state.ResumeTiming();
    honest.ask(ServerProtocol::kHeartbeat);
  }
}
BENCHMARK(heartbeatInAFlood)->UseRealTime();

}  // namespace
