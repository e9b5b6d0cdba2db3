#pragma once

#include <gtest/gtest.h>

#include "foundation/Clock.h"
#include "foundation/Json.h"
#include "server/core/Call.h"
#include "tests/support/TestServer.h"

// Tests the rules of the sample server without a game. Time stands still unless the test lets it pass.
class WorldTest : public testing::Test {
 protected:
  static constexpr int64_t kHour = 3600, kDay = 86400;

  explicit WorldTest(GameServerOptions options = {}) : server(std::move(options)) {}

  // Returns the account's player, who is made if there is none yet.
  Record& person(const std::string& account, std::initializer_list<Value::Entry> fields = {}) {
    return server.player(server.givePlayer(account, fields)["rid"].asText());
  }
  // Does the work as a request would: a refusal undoes all of it. Returns the result code.
  int attempt(const Callback<void()>& work) {
    server->catchUp();
    return server->perform(work);
  }
  // Restarts the server, which then reads anew what it has saved. Records that the test got before no longer belong to
  // the store.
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
