#pragma once

#include "qel/rules/club/ClubRules.h"

// The rule by which a club accepts players. A level or combat of 0 means that there is no such limit.
class ClubAuditCondiRecord {
 public:
  void synchronize(const Value& threshold) {
    _type = static_cast<ClubAuditType>(threshold["type"].asInt32(static_cast<int>(_type)));
    _level = threshold["level"].asInt32(_level);
    _combat = threshold["combat"].asInt(_combat);
  }

  ClubAuditType getType() const { return _type; }
  int getLevel() const { return _level; }
  int64_t getCombat() const { return _combat; }
  bool isMetBy(int level, int64_t combat) const {
    return _type != ClubAuditType::kClose &&
           ClubRules::meetsLimits(Value::map({{"level", _level}, {"combat", _combat}}), level, combat);
  }

 private:
  ClubAuditType _type = ClubAuditType::kLimitCondition;
  int _level = 0;
  int64_t _combat = 0;
};
