#pragma once

#include <cstdint>

#include "engine/stage/Scheduler.h"

// The server's time as this device knows it. Until the server has told its time at the login, it is the device's own.
namespace ServerClock {

int64_t nowMs();
// Sets the clock to a time from the server's answer. `delayMs` is the time between the question and the answer.
void adjust(int64_t serverMs, int64_t delayMs);
// Sets the seconds that the clock adds to the server's time. They come with the player's data.
void setOffset(int64_t seconds);
void forget();
// Calls the function once, when this clock shows `timeMs`, even if the device has slept meanwhile. `cancelDelayCall`
// takes the call back.
DelayHandle callAt(int64_t timeMs, Callback<void()> function);

}  // namespace ServerClock
