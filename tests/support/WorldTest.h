#pragma once

#include <gtest/gtest.h>

#include "foundation/Clock.h"
#include "foundation/Json.h"
#include "server/core/Call.h"
#include "tests/support/TestServer.h"

// The sample server without a game, for its rules alone. Time stands still unless the test shifts the server's clock.
class WorldTest : public testing::Test {
 protected:
  static constexpr int64_t kHour = 3600, kDay = 86400;

  explicit WorldTest(GameServerOptions options = {}) : server(std::move(options)) {}

  // The player of that account; new unless it was named before.
  Record& person(const std::string& account, std::initializer_list<Value::Entry> fields = {}) {
    return server.player(server.givePlayer(account, fields)["rid"].asText());
  }
  // As a request would be: all or nothing. Gives the result code.
  int attempt(const Callback<void()>& work) {
    server->catchUp();
    return server->perform(work);
  }
  // All that was saved is read anew. Records from before are no longer the store's.
  void restartServer() {
    server->perform({});
    server->stop();
    server->start();
  }

 private:
  struct ManualClock {
    ManualClock() { Clock::setManual(true); }
    ~ManualClock() { Clock::setManual(false); }
  } _manualClock;

 protected:
  TestServer server;
};
