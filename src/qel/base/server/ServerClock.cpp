#include "qel/base/server/ServerClock.h"

#include <optional>

#include "foundation/Clock.h"

namespace {

// The server's time minus that of the steady clock; `std::nullopt` until the server has told its time.
std::optional<int64_t> gDifferenceMs;
int64_t gOffsetMs = 0;

}  // namespace

int64_t ServerClock::nowMs() {
  int64_t now = gDifferenceMs ? Clock::nowMs() + *gDifferenceMs : static_cast<int64_t>(Clock::wallSeconds() * 1000);
  return now + gOffsetMs;
}

void ServerClock::adjust(int64_t serverMs, int64_t delayMs) { gDifferenceMs = serverMs + delayMs / 2 - Clock::nowMs(); }

void ServerClock::setOffset(int64_t seconds) { gOffsetMs = seconds * 1000; }

void ServerClock::forget() {
  gDifferenceMs.reset();
  gOffsetMs = 0;
}

DelayHandle ServerClock::callAt(int64_t timeMs, Callback<void()> function) {
  return LuaScheduler::getInstance()->schedule([timeMs, function = std::move(function)](ScheduledTask* task, double) {
    if (nowMs() < timeMs) return;
    task->stop();
    function();
  });
}
