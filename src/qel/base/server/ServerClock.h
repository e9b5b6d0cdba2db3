#pragma once

#include <cstdint>

#include "engine/stage/Scheduler.h"

// The server's time as this device knows it; before the first heartbeat, the device's own.
namespace ServerClock {

int64_t nowMs();
// What the server said, and how long its answer was under way.
void adjust(int64_t serverMs, int64_t delayMs);
// Seconds that the player's data add.
void setOffset(int64_t seconds);
void forget();
// One call once it shows that time, though the device may sleep meanwhile; `cancelDelayCall` takes it back.
DelayHandle callAt(int64_t timeMs, Callback<void()> function);

}  // namespace ServerClock
