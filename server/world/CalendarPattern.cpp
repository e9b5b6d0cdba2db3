#include "server/world/CalendarPattern.h"

#include <charconv>
#include <stdexcept>

#include "foundation/TimeUtil.h"
#include "qel/rules/ResetUtils.h"

namespace {

int64_t divideDown(int64_t number, int64_t by) { return number / by - (number % by < 0); }

int64_t secondsOfUnit(char unit) {
  switch (unit) {
    case 'd': return 86400;
    case 'h': return 3600;
    case 'm': return 60;
    case 's': return 1;
    default: return 0;
  }
}

}  // namespace

int64_t CalendarPattern::readDuration(std::string_view text) {
  int64_t seconds = 0;
  for (const char *at = text.data(), *end = at + text.size(); at != end;) {
    int count = 0;
    const auto [unit, error] = std::from_chars(at, end, count);
    if (error != std::errc() || count < 0 || unit == end || secondsOfUnit(*unit) == 0) return -1;
    seconds += count * secondsOfUnit(*unit);
    for (at = unit + 1; at != end && *at == ' ';) ++at;
  }
  return text.empty() ? -1 : seconds;
}

CalendarPattern::CalendarPattern(const Value& row) {
  auto require = [&](bool isSound, const char* rule) {
    if (!isSound) throw std::invalid_argument("row \"" + row["Id"].asText() + "\" of \"Calendar\": " + rule);
  };
  if (row["Start"].isOn()) _start = TimeUtil::remoteTime(TimeUtil::parseDateTime(row["Start"].text()));
  for (const Value& phase : row["Phases"].items()) {
    _phases.push_back({phase[0].asText(), readDuration(phase[1].text())});
    require(_phases.back().seconds > 0, "a phase is [name, length], such as [\"fight\", \"2d 12h\"]");
    _length += _phases.back().seconds;
  }
  require(!_phases.empty() && !_phases.back().name.empty(), "it needs phases, and the last one a name");
  if (row["Every"].isOn()) _period = readDuration(row["Every"].text());
  require(!row["Every"].isOn() || _period >= _length, "`Every` must be a length that holds all its phases");
  for (const Value& variant : row["Variants"].items()) _variants.push_back(variant.asText());
  for (const Value& day : row["Days"].items()) {
    require(day.asInt() >= 1 && day.asInt() <= 7 && _period == secondsOfUnit('d'), "`Days` are 1 to 7, every \"1d\"");
    _days |= 1u << day.asInt();
  }
  _opens = TimeUtil::getSecByString(row["Window"][0].text());
  _closes = TimeUtil::getSecByString(row["Window"][1].text());
}

CalendarPattern CalendarPattern::startingAt(int64_t start) const {
  CalendarPattern pattern = *this;
  pattern._start = start;
  return pattern;
}

int64_t CalendarPattern::getStartOf(int64_t run) const {
  return _period == 0 && run > 1 ? CalendarPhase::kNever : _start + (run - 1) * _period;
}

bool CalendarPattern::isHeld(int64_t run) const {
  return _days == 0 || (_days >> ResetUtils::getWeek(getStartOf(run)) & 1);
}

CalendarPhase CalendarPattern::at(int64_t time) const {
  if (_period == 0 && time < _start) return {.end = _start, .nextRunStart = _start};
  CalendarPhase phase{.run = _period == 0 ? 1 : divideDown(time - _start, _period) + 1};
  int64_t next = phase.run + 1;
  while (!isHeld(next)) ++next;
  while (!isHeld(phase.run)) --phase.run;
  phase.runStart = getStartOf(phase.run);
  phase.runEnd = phase.runStart + _length;
  phase.nextRunStart = getStartOf(next);
  if (const auto count = static_cast<int64_t>(_variants.size()))
    phase.variant = _variants[static_cast<size_t>(phase.run - 1 - divideDown(phase.run - 1, count) * count)];
  findPhase(phase, time);

  const int64_t clock = time - ResetUtils::getDayZeroTime(time);
  const bool isInWindow = _opens < _closes ? clock >= _opens && clock < _closes : clock >= _opens || clock < _closes;
  phase.isOpen = !phase.isGap() && isInWindow;
  return phase;
}

void CalendarPattern::findPhase(CalendarPhase& phase, int64_t time) const {
  phase.end = phase.runStart;
  for (size_t i = 0; i < _phases.size(); ++i) {
    phase.start = phase.end;
    phase.end += _phases[i].seconds;
    if (time >= phase.end) continue;
    phase.name = _phases[i].name;
    phase.index = static_cast<int>(i);
    return;
  }
  phase.start = phase.runEnd;
  phase.end = phase.nextRunStart;
}
