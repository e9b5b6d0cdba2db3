#include "server/core/WorldClock.h"

#include <algorithm>
#include <cstdlib>

#include "foundation/Clock.h"
#include "foundation/TimeUtil.h"
#include "server/core/Store.h"

namespace {

constexpr int64_t kDayMs = 86400000;
constexpr int kHourSeconds = 3600;

// How far the machine's wall clock has gone from the calendar that the world keeps; one for the program, as that is.
int64_t gSummerMs = 0;

int64_t readDeviceMs() { return static_cast<int64_t>(Clock::wallSeconds() * 1000); }

}  // namespace

int64_t WorldClock::nowMs() const {
  const int64_t steadyMs = Clock::nowMs(), calendarMs = readDeviceMs() + _shiftMs + gSummerMs;
  const bool isSlow = _latestMs - calendarMs < kDayMs;
  const auto pace = [isSlow](int64_t ms) { return isSlow ? ms - ms / 60 : ms; };
  _latestMs = std::max(calendarMs, _latestMs + std::max<int64_t>(0, pace(steadyMs) - pace(_steadyMs)));
  _steadyMs = steadyMs;
  return _latestMs;
}

void WorldClock::load(Store& store) {
  const Value kept = store.findOrMake("clock", "server")->get("time");
  _shiftMs = kept["shiftMs"].asInt();
  _latestMs = _keptMs = kept["latestMs"].asInt();
  // Since the device's clock was set back, only what passed on it counts, or the time would stand still whenever the
  // server is off. More than a month is taken for a clock that was set again.
  const int64_t deviceMs = readDeviceMs();
  if (deviceMs + _shiftMs < _keptMs - kDayMs)
    _latestMs += std::clamp<int64_t>(deviceMs - kept["deviceMs"].asInt(deviceMs), 0, 30 * kDayMs);
  _steadyMs = Clock::nowMs();
  // A new world's days begin as on this machine, wherever it travels later. One from before this was kept has the
  // usual.
  gSummerMs = 0;
  if (!kept) return;
  const int offset = kept["utcOffset"].asInt32(TimeUtil::kUsualOffset), change = TimeUtil::getServerOffset() - offset;
  TimeUtil::setServerOffset(offset);
  // Summer time has begun or ended. With another calendar a day would count twice or never, since all that is kept was
  // reckoned by this one. So the clock goes an hour forward, or loses it while the server is off and by its slower
  // pace.
  if (std::abs(change) == kHourSeconds) gSummerMs = change * 1000;
}

void WorldClock::shift(Store& store, int64_t seconds) {
  _latestMs = nowMs() + seconds * 1000;
  _shiftMs += seconds * 1000;
  write(store);
}

void WorldClock::keep(Store& store) {
  // Within one second no phase ends and nothing starts over.
  if (nowMs() / 1000 != _keptMs / 1000) write(store);
}

void WorldClock::write(Store& store) {
  _keptMs = nowMs();
  store.findOrMake("clock", "server")
      ->set("time", Value::map({{"shiftMs", _shiftMs},
                                {"latestMs", _keptMs},
                                {"deviceMs", readDeviceMs()},
                                {"utcOffset", TimeUtil::getServerOffset()}}));
}
