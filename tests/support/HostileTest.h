#pragma once

#include <malloc.h>

#include "engine/stage/Scheduler.h"
#include "server/core/Guest.h"
#include "tests/support/HostileClient.h"
#include "tests/support/WorldTest.h"

// Tests a server with a hostile client (`HostileClient`) among honest players (`Guest`). Whatever the client does, the
// server may not hold 30 MB more memory than before.
class HostileTest : public WorldTest {
 protected:
  explicit HostileTest(GameServerOptions options = {}) : WorldTest(std::move(options)) {
    // Two things don't count: the requests that `TestServer` would keep, and the tables that the first player makes the
    // server read.
    server->setObserver({});
    person("Ann");
    _bytesBefore = countBytes();
  }
  void TearDown() override {
    noteMemory();
    EXPECT_LT(static_cast<double>(_mostBytes - _bytesBefore) / 1e6, 30)
        << "too many MB more than before the test are in use";
  }

  // Lets time pass, in frames of a quarter of a second.
  void pass(int seconds) {
    for (int i = 0; i < 4 * seconds; ++i) {
      Clock::step(250);
      Network::poll();
      LuaScheduler::updateAll(0.25);
      noteMemory();
    }
  }
  // Measures the memory in use. Call it where a test makes the server hold the most.
  void noteMemory() { _mostBytes = std::max(_mostBytes, countBytes()); }

 private:
  static int64_t countBytes() {
    const auto heap = mallinfo2();
    return static_cast<int64_t>(heap.uordblks + heap.hblkhd);
  }

  int64_t _bytesBefore = 0, _mostBytes = 0;
};
