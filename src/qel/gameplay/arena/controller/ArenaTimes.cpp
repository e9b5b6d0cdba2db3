/*
 * Turns a number of seconds into localized text, either as a duration of at most two units or as
 * the age of something past. Both work by whole division, so remainders are dropped.
 */
#include "qel/gameplay/arena/controller/ArenaTimes.h"

#include "qel/base/text/Strings.h"

std::string ArenaTimes::getRankTimeStr(int64_t seconds) {
  if (seconds < 0) return {};
  const auto part = [](int64_t count, const char* unit) { return std::to_string(count) + Strings::get(unit); };
  const auto rest = [&](int64_t count, const char* unit) { return count > 0 ? part(count, unit) : ""; };
  // 90000 seconds give 1 day and 3600 / 3600 = 1 hour, while 86400 give the day alone, since
  // rest() drops a zero.
  if (seconds >= 86400) return part(seconds / 86400, "Arena_UnitDay") + rest(seconds % 86400 / 3600, "Arean_Text68");
  if (seconds >= 3600) return part(seconds / 3600, "Arean_Text68") + rest(seconds % 3600 / 60, "Arean_Text69");
  if (seconds >= 60) return part(seconds / 60, "Arean_Text69") + rest(seconds % 60, "Arean_Text70");
  return part(seconds, "Arean_Text70");
}

std::string ArenaTimes::describeAge(int64_t seconds) {
  const int64_t hours = seconds / 3600, minutes = seconds % 3600 / 60;
  if (hours >= 24) return Strings::get("Arean_Text106", {{"day", hours / 24}});
  if (hours > 0)
    return Strings::get(minutes > 0 ? "Arean_Text125" : "Arean_Text104", {{"hour", hours}, {"minute", minutes}});
  // 5 minutes 59 seconds still count as just now, and so does a negative age.
  return minutes > 5 ? Strings::get("Arean_Text105", {{"minute", minutes}}) : Strings::get("Arena_JustNow");
}
