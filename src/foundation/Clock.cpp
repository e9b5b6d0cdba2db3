#include "foundation/Clock.h"

#include <chrono>

namespace {

bool gManual = false, gIsWallPinned = false;
int64_t gSteadyMs = 0;
double gWallSeconds = 0;

}  // namespace

int64_t Clock::nowMs() {
  if (gManual) return gSteadyMs;
  using namespace std::chrono;
  return duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count();
}

double Clock::wallSeconds() {
  if (gManual || gIsWallPinned) return gWallSeconds;
  using namespace std::chrono;
  return duration<double>(system_clock::now().time_since_epoch()).count();
}

void Clock::setManual(bool isManual) {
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
