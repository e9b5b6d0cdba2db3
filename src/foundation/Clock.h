#pragma once

#include <cstdint>

// The one steady clock for durations, budgets and timers, in milliseconds. Tests step it by hand.
namespace Clock {

int64_t nowMs();
// Seconds since the epoch with their fraction, from the device's calendar clock.
double wallSeconds();

// From now on only `step` moves both clocks.
void setManual(bool isManual);
// The calendar clock stands at this moment, manual or not, and only `step` moves it on.
void pinWall(double seconds);
void step(int64_t milliseconds);

}  // namespace Clock
