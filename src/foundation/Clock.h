#pragma once

#include <cstdint>

// The one steady clock for durations, budgets and timers, in milliseconds. Tests step it by hand.
namespace Clock {

// It goes on while the machine sleeps.
int64_t nowMs();
// The same without the time in which this program couldn't run, asleep or hanging: for whoever measures how long
// somebody else has been silent. `Network::poll` keeps it going.
int64_t awakeMs();
// Seconds since the epoch with their fraction, from the device's calendar clock.
double wallSeconds();

// From now on only `step` moves both clocks. More than two seconds at once are a sleep.
void setManual(bool isManual);
// The calendar clock stands at this moment, manual or not, and only `step` moves it on.
void pinWall(double seconds);
void step(int64_t milliseconds);

// The longest step of whatever a player fights: while the machine hung he could do nothing, so it stood still too.
inline constexpr double kLongestPlayedSeconds = 0.25;

}  // namespace Clock
