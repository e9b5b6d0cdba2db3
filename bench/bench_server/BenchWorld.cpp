#include "bench/bench_server/BenchWorld.h"

#include <filesystem>

#include "foundation/Digest.h"
#include "foundation/Json.h"
#include "qel/rules/ResultCode.h"
#include "server/core/Accounts.h"
#include "server/player/Shares.h"

BenchWorld::BenchWorld() : _folder(std::filesystem::temp_directory_path() / ("bench_server_" + randomToken(4))) {
  gWorld = this;
  std::filesystem::create_directories(_folder);
  _server = make<GameServer>(GameServerOptions{.database = _folder + "/players.db"});
  makePlayers();
  // As after a start, the players lie in the file and not in memory.
  _server->getStore().forget();
  _server->start();
  _veteran = std::make_unique<Guest>(*_server, Shares::kVeteranAccount);
}

BenchWorld::~BenchWorld() {
  _veteran = nullptr;
  _server = nullptr;
  std::filesystem::remove_all(_folder);
}

// Makes copies of one newcomer. Making each player by the rules would take long and measure nothing.
void BenchWorld::makePlayers() {
  constexpr int kPlayers = 10000;
  const Value newcomer = _server->findPlayer(Accounts::letIn(*_server, "newcomer").rid)->getData();
  for (int i = 0; i < kPlayers; ++i) {
    _rids.push_back(std::to_string(500000 + i) + "_1");
    const Ref<Record> player = _server->getStore().findOrMake("player", _rids.back());
    for (const auto& [key, value] : newcomer.entries()) player->set({key}, value);
    player->set("rid", _rids.back());
    player->set("nickname", "Player" + std::to_string(i));
    player->set("level", 1 + i % 100);
  }
  _server->getStore().save();
}

void BenchWorld::measure(benchmark::State& state, int operation, const std::string& params,
                         const Callback<void(Record&)>& prepare) {
  BenchWorld& world = get();
  const Value question = parseJson(params);
  for (auto _ : state) {
    if (prepare) {
      state.PauseTiming();
      world._server->perform([&] {
        prepare(world.getVeteran());
        world._server->followChanges(world.getVeteran());
        world.getVeteran().takeChanges();
      });
      state.ResumeTiming();
    }
    if (const Value code = world._veteran->ask(operation, question)["resCode"]; code != GS_SUCCESS) {
      world._hasRefused = true;
      state.SkipWithError(("refused with " + code.asText()).c_str());
      break;
    }
  }
}
