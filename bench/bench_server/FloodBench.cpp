#include <pthread.h>

#include <algorithm>
#include <atomic>
#include <thread>

#include "bench/bench_server/BenchWorld.h"
#include "foundation/Format.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/core/Accounts.h"
#include "tests/support/HostileClient.h"

namespace {

double getProcessorMs(pthread_t thread) {
  clockid_t clock;
  timespec time;
  pthread_getcpuclockid(thread, &clock);
  clock_gettime(clock, &time);
  return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
}

using Flood = Callback<std::string(const Accounts::Access&)>;

// Measures how long the server works between a player's heartbeat and its answer while eight others flood it. It may be
// at most 20 ms. This is processor time, so that a busy machine measures the same.
void heartbeatInAFlood(benchmark::State& state, const Flood& writeFrames) {
  GameServer& server = BenchWorld::get().getServer();
  struct Flooder {
    std::unique_ptr<HostileClient> client;
    std::string frames;
  };
  std::vector<Flooder> flooders;
  for (int i = 0; i < 8; ++i) {
    const Accounts::Access access = Accounts::letIn(server, "flooder" + std::to_string(i));
    flooders.push_back({std::make_unique<HostileClient>(server.getGamePort()), writeFrames(access)});
    flooders.back().client->login(Value::map({{"rid", access.rid}, {"token", access.token}}));
    flooders.back().client->enterGame();
    server.perform([&] {
      Record& player = *server.findPlayer(access.rid);
      const Value team = BattleTeams::build(player, BattleTeams::getMainTeam(player));
      Battles::begin(player, "stage", Battles::atPoint("M01P02", team));
    });
  }
  std::atomic<bool> isOver = false;
  std::thread flood([&] {
    while (!isOver)
      for (const Flooder& one : flooders) {
        one.client->floodFrames(one.frames);
        one.client->ignoreAnswers();
      }
  });

  boost::asio::io_context context;
  boost::asio::ip::tcp::socket honest(context);
  honest.connect({boost::asio::ip::address_v4::loopback(), static_cast<uint16_t>(server.getGamePort())});
  const std::string heartbeat = HostileClient::frame(R"({"op":2,"seq":-1})");
  std::vector<double> waits;
  for (auto _ : state) {
    std::atomic<double> waitedMs = -1;
    std::thread player([&, serverThread = pthread_self()] {
      std::this_thread::sleep_for(std::chrono::milliseconds(1 + waits.size() % 7));
      const double askedAt = getProcessorMs(serverThread);
      boost::asio::write(honest, boost::asio::buffer(heartbeat));
      std::array<char, 1000> answer;
      honest.read_some(boost::asio::buffer(answer));
      waitedMs = getProcessorMs(serverThread) - askedAt;
    });
    while (waitedMs < 0) Network::wait(1);
    player.join();
    state.SetIterationTime(waitedMs / 1000);
    waits.push_back(waitedMs);
  }
  isOver = true;
  flood.join();
  state.counters["longest"] = *std::ranges::max_element(waits);
}

std::string repeat(std::string_view item, size_t length) {
  std::string text;
  while (text.size() < length) text += item;
  return text;
}

std::string enter(const Accounts::Access& access) {
  return HostileClient::frame(
      StringFormat(R"({{"op":10001,"seq":1000,"params":{{"rid":"{}","token":"{}"}}}})", access.rid, access.token));
}

// Logs in anew each time, so that the server can't repeat an earlier answer.
std::string logInAnew(const Accounts::Access& access) {
  constexpr const char* kLogin = R"({{"op":1,"seq":0,"params":{{"token":"{}","session":"flood"}}}})";
  return HostileClient::frame(StringFormat(kLogin, access.token)) + enter(access);
}

// Reports a battle with as many inputs as fit into a message.
std::string reportBattle(const Accounts::Access& access) {
  const std::string input = StringFormat(R"([0,"{}","UseCard",{{"actor":"nobody"}}],)", access.rid);
  constexpr const char* kReport =
      R"({{"op":10402,"seq":1000,"params":{{"pointId":"M01P02","resultData":{{"opData":[{}0]}}}}}})";
  return HostileClient::frame(StringFormat(kReport, repeat(input, 250'000)));
}

std::string sendJunk(const Accounts::Access&) {
  return HostileClient::frame(R"({"op":10001,"seq":1000,"params":[)" + repeat("[[[]]],", 250'000) + "0]}");
}

BENCHMARK_CAPTURE(heartbeatInAFlood, ofEntries, enter)->UseManualTime()->Iterations(100);
BENCHMARK_CAPTURE(heartbeatInAFlood, ofLogins, logInAnew)->UseManualTime()->Iterations(100);
BENCHMARK_CAPTURE(heartbeatInAFlood, ofReports, reportBattle)->UseManualTime()->Iterations(100);
BENCHMARK_CAPTURE(heartbeatInAFlood, ofJunk, sendJunk)->UseManualTime()->Iterations(100);

}  // namespace
