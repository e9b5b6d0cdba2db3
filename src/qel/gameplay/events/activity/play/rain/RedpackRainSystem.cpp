#include "qel/gameplay/events/activity/play/rain/RedpackRainSystem.h"

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/server/ServerClock.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/play/rain/RedpackRainActivity.h"
#include "qel/rules/ActivityRules.h"

void RedpackRainSystem::describeEntry(std::string_view, EntryState& state) {
  const auto* rain = _activitySystem->getActivityByType<RedpackRainActivity>("REDPACKRAIN");
  state.isShown = rain && rain->isShowHomeBubble();
  cancelDelayCall(_nextChange);
  if (!rain) return;
  // Has the entry asked again when the next wave begins or ends.
  const int64_t now = RedpackRainActivity::getTimeOfDay(ActivitySystem::getCurSystemTime());
  const std::vector<int64_t> times = rain->getActiveTimeArray();
  const auto next = std::ranges::lower_bound(times, now);
  const int64_t seconds = (next == times.end() ? times.front() + ActivityRules::kDaySeconds : *next) - now + 1;
  _nextChange = ServerClock::callAt(ServerClock::nowMs() + seconds * 1000,
                                    whileAlive([this] { dispatch(Event(EVT_REDPOINT_REFRESH)); }));
}

void RedpackRainSystem::onDispose() {
  cancelDelayCall(_nextChange);
  Actor::onDispose();
}
