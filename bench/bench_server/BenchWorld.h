#pragma once

#include <benchmark/benchmark.h>

#include <memory>
#include <string>
#include <vector>

#include "server/core/GameServer.h"
#include "server/core/Guest.h"

// The server that nearly all benchmarks share: a file with 10,000 players, and the veteran online.
class BenchWorld {
 public:
  BenchWorld();
  ~BenchWorld();
  static BenchWorld& get() { return *gWorld; }

  GameServer& getServer() { return *_server; }
  Record& getVeteran() { return *_server->findPlayer(_veteran->getRid()); }
  const std::vector<std::string>& getPlayers() const { return _rids; }

  // Measures a request of the veteran, from the question to the answer on the wire. `params` are JSON. `prepare` runs
  // before each request and isn't measured: it gives back to the veteran what the last request has used up. The
  // benchmark fails if a request is refused.
  static void measure(benchmark::State& state, int operation, const std::string& params = "{}",
                      const Callback<void(Record& veteran)>& prepare = {});
  bool hasRefused() const { return _hasRefused; }

 private:
  void makePlayers();

  static inline BenchWorld* gWorld = nullptr;
  std::string _folder;
  Ref<GameServer> _server;
  std::unique_ptr<Guest> _veteran;
  std::vector<std::string> _rids;
  bool _hasRefused = false;
};
