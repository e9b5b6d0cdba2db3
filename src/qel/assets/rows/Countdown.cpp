#include "qel/assets/rows/Countdown.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "foundation/TimeUtil.h"
#include "qel/base/server/ServerClock.h"
#include "qel/base/text/Strings.h"

namespace Countdown {
namespace {

constexpr int kTickTag = 7301;
constexpr float kTickSeconds = 0.2f;
// The label's user value with the time to which it counts down.
constexpr std::string_view kEndKey = "countdownEnd";

int64_t getSecondsLeft(const Options& options) {
  return std::max<int64_t>(0, options.endsAt - ServerClock::nowMs() / 1000);
}

void show(Text* label, const Options& options, int64_t seconds) {
  if (seconds == 0 && !options.endText.empty()) return label->setString(options.endText);
  const std::string format = TextTemplate(options.format).stringify(Value::map({{"time", describe(seconds)}}));
  label->setString(TimeUtil::formatTime(format, seconds));
}

}  // namespace

void start(Text* label, Options options) {
  // True if the label already counts down to this time. A screen may be redrawn just when the time runs out, and
  // `onEnd` must still be called then.
  const bool isStillRunning = label->getUserValue(kEndKey) == options.endsAt;
  stop(label);
  const int64_t seconds = getSecondsLeft(options);
  show(label, options, seconds);
  if (seconds == 0 && !isStillRunning) return;
  label->setUserValue(kEndKey, options.endsAt);
  auto tick = [label, options = std::move(options), shown = int64_t{-1}]() mutable {
    const int64_t left = getSecondsLeft(options);
    if (std::exchange(shown, left) == left) return;
    show(label, options, left);
    if (left > 0) return;
    stop(label);
    options.onEnd();
  };
  label->runAction(act::repeatForever(act::sequence({act::delay(kTickSeconds), act::call(tick)}))->tagWith(kTickTag));
}

void stop(Text* label) {
  label->stopActionByTag(kTickTag);
  label->setUserValue(kEndKey, {});
}

std::string describe(int64_t seconds) {
  constexpr int64_t kHour = 3600, kDay = 24 * kHour;
  if (seconds < kDay) return TimeUtil::formatTime("${HH}:${MM}:${SS}", std::max<int64_t>(0, seconds));
  return Strings::get("Countdown_Days", {{"days", seconds / kDay}, {"hours", seconds % kDay / kHour}});
}

}  // namespace Countdown
