#pragma once

#include <cstdint>

// The clocks of the program: a steady one for durations, budgets and timers, and the calendar's. Tests step them by
// hand.
namespace Clock {

// Returns the milliseconds of the steady clock, which goes on while the machine sleeps.
int64_t nowMs();
// Like `nowMs`, but leaves out the time in which this program couldn't run, because it slept or hung. Use it to measure
// how long a peer has been silent. `Network::poll` calls it often enough to notice a sleep.
int64_t awakeMs();
// Seconds since the epoch with their fraction, from the device's calendar clock.
double wallSeconds();

// While manual, only `step` moves the clocks. For `awakeMs`, a step of more than two seconds counts as a sleep.
void setManual(bool isManual);
// Sets the calendar clock to this moment, whether the clocks are manual or not. From then on only `step` moves it.
void pinWall(double seconds);
void step(int64_t milliseconds);

// The longest time by which a battle, or an arcade game that runs in real time, moves on in one frame. If the machine
// hangs for longer, the game stands still for the rest, since the player can't do anything either.
inline constexpr double kLongestPlayedSeconds = 0.25;

}  // namespace Clock
