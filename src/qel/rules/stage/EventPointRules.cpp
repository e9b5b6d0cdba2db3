/*
 * Decides from an event point's record whether the point is on show or over, and whether an answer
 * finishes its story.
 */
#include "qel/rules/stage/EventPointRules.h"

#include <algorithm>

#include "foundation/TimeUtil.h"

namespace EventPointRules {
namespace {

int64_t getBound(const Value& record, std::string_view bound) {
  return TimeUtil::localTime(TimeUtil::parseDateTime(record["Duration"][bound].text()));
}

}  // namespace

bool isTimeLimited(const Value& record) { return record["EventType"].text() == EventPointTimeType::kTimeLimit; }

// `end` itself is already too late, while `start` already counts.
bool isExpire(const Value& record, int64_t now) { return getBound(record, "end") <= now; }

bool isInShowTime(const Value& record, int64_t now) {
  return getBound(record, "start") <= now && !isExpire(record, now);
}

bool isFinishedBy(const Value& event, std::string_view answer) {
  // When `optionRewards` is there, its keys alone decide, and `answers` isn't read.
  if (event["optionRewards"]) return event["optionRewards"].has(answer);
  return event["answers"].empty() || std::ranges::count(event["answers"].items(), Value(answer)) > 0;
}

}  // namespace EventPointRules
