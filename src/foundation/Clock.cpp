/*
 * Serves time either from the system or from stored values that `step` moves. `nowMs` and
 * `wallSeconds` choose the source on each call, and `awakeMs` builds on `nowMs`, so it follows the
 * manual clock too. The state is global and has no lock.
 */
#include "foundation/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <utility>

namespace {

// The most that `awakeMs` counts between two calls. If more time has passed, the program couldn't run for the rest.
constexpr int64_t kLongestFrameMs = 2000;

bool gManual = false, gIsWallPinned = false;
int64_t gSteadyMs = 0;
double gWallSeconds = 0;

}  // namespace

int64_t Clock::nowMs() {
  if (gManual) return gSteadyMs;
  timespec passed{};
  clock_gettime(CLOCK_BOOTTIME, &passed);
  return int64_t{passed.tv_sec} * 1000 + passed.tv_nsec / 1000000;
}

int64_t Clock::awakeMs() {
  static int64_t seenAtMs = nowMs(), livedMs = seenAtMs;
  const int64_t now = nowMs();
  // A gap of 5000 ms adds only 2000, and a clock that went backwards adds 0.
  livedMs += std::clamp<int64_t>(now - std::exchange(seenAtMs, now), 0, kLongestFrameMs);
  return livedMs;
}

double Clock::wallSeconds() {
  if (gManual || gIsWallPinned) return gWallSeconds;
  using namespace std::chrono;
  return duration<double>(system_clock::now().time_since_epoch()).count();
}

void Clock::setManual(bool isManual) {
  // Manual mode goes off first, so that the next two lines read the running clocks and the frozen
  // time starts from there. A pinned calendar keeps its value.
  gManual = false;
  gSteadyMs = nowMs();
  gWallSeconds = wallSeconds();
  gManual = isManual;
}

void Clock::pinWall(double seconds) {
  gIsWallPinned = true;
  gWallSeconds = seconds;
}

void Clock::step(int64_t milliseconds) {
  gSteadyMs += milliseconds;
  gWallSeconds += static_cast<double>(milliseconds) / 1000;
}
