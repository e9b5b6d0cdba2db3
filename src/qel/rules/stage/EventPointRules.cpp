#include "qel/rules/stage/EventPointRules.h"

#include "foundation/TimeUtil.h"

namespace EventPointRules {
namespace {

int64_t getBound(const Value& record, std::string_view bound) {
  return TimeUtil::localTime(TimeUtil::parseDateTime(record["Duration"][bound].text()));
}

}  // namespace

bool isTimeLimited(const Value& record) { return record["EventType"].text() == EventPointTimeType::kTimeLimit; }

bool isExpire(const Value& record, int64_t now) { return getBound(record, "end") <= now; }

bool isInShowTime(const Value& record, int64_t now) {
  return getBound(record, "start") <= now && !isExpire(record, now);
}

}  // namespace EventPointRules
