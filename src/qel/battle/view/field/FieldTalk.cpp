#include "qel/battle/view/field/FieldTalk.h"

#include <algorithm>
#include <limits>

#include "qel/battle/view/field/BattleRole.h"

namespace {

constexpr double kShoutLastsSeconds = 3;
// How long a line stays at least while others wait.
constexpr double kShortestSeconds = 1.6;

}  // namespace

void FieldTalk::add(BattleRole& speaker, const Value& lines, double delaySeconds) {
  double dueAt = _now + delaySeconds;
  for (const Value& line : lines.items()) {
    const double seconds = std::max(0.5, line[1].asNumber() / 1000);
    const double latest = delaySeconds > 0 ? std::numeric_limits<double>::infinity() : dueAt + kShoutLastsSeconds;
    const auto place = std::ranges::upper_bound(_lines, dueAt, {}, &Line::dueAt);
    _lines.insert(place, {WeakRef<BattleRole>(&speaker), line[0].asText(), dueAt, seconds, latest});
    dueAt += seconds;
  }
}

void FieldTalk::advance(double seconds) {
  _now += seconds;
  _saidFor += seconds;
  const auto isStale = [this](const Line& line) {
    return line.latest < _now || !line.speaker || (line.dueAt <= _now && !line.speaker->canSpeak());
  };
  std::erase_if(_lines, isStale);
  if (_speaker && _speaker->isSpeaking()) {
    if (_saidFor < (isWaiting() ? std::min(_seconds, kShortestSeconds) : _seconds)) return;
    _speaker->hideBubble();
  }
  _speaker = nullptr;
  if (!isWaiting() || _now < _quietUntil) return;
  const Line line = _lines.front();
  _lines.erase(_lines.begin());
  _speaker = line.speaker;
  _saidFor = 0;
  _seconds = line.seconds;
  line.speaker->showBubble(line.textKey);
}
