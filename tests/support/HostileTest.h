#pragma once

#include <malloc.h>

#include "engine/stage/Scheduler.h"
#include "server/core/Guest.h"
#include "tests/support/HostileClient.h"
#include "tests/support/WorldTest.h"

// A public server with one who means it harm (`HostileClient`) among honest players (`Guest`). Whatever he does, no
// case may make the server hold 30 MB more than before it.
class HostileTest : public WorldTest {
 protected:
  explicit HostileTest(GameServerOptions options = {}) : WorldTest(std::move(options)) {
    // What the test itself would keep isn't counted, nor what the first player makes the server read.
    server->setObserver({});
    person("Ann");
    _bytesBefore = countBytes();
  }
  void TearDown() override {
    noteMemory();
    EXPECT_LT(static_cast<double>(_mostBytes - _bytesBefore) / 1e6, 30) << "MB";
  }

  // Frames of a quarter of a second.
  void pass(int seconds) {
    for (int i = 0; i < 4 * seconds; ++i) {
      Clock::step(250);
      Network::poll();
      LuaScheduler::updateAll(0.25);
      noteMemory();
    }
  }
  // In the middle of a case, where the most is held.
  void noteMemory() { _mostBytes = std::max(_mostBytes, countBytes()); }

 private:
  static int64_t countBytes() {
    const auto heap = mallinfo2();
    return static_cast<int64_t>(heap.uordblks + heap.hblkhd);
  }

  int64_t _bytesBefore = 0, _mostBytes = 0;
};
