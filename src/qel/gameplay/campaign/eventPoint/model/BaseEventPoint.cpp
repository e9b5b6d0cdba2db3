#include "qel/gameplay/campaign/eventPoint/model/BaseEventPoint.h"

#include "qel/base/server/GameServerAgent.h"

void BaseEventPoint::sync(const Value& data) {
  _status = data["status"].asInt32(_status);
  for (const Value& skillId : data["skills"].items()) _skills.push_back(skillId.asText());
}

bool BaseEventPoint::isExpire() const { return EventPointRules::isExpire(_config, GameServerAgent::remoteTimestamp()); }

bool BaseEventPoint::isInShowTime() const {
  return EventPointRules::isInShowTime(_config, GameServerAgent::remoteTimestamp());
}

bool BaseEventPoint::isEndAndCanShow() const {
  if (EventPointRules::isTimeLimited(_config) && !isInShowTime()) return false;
  return _status == kOpen || (_status == kFinished && staysWhenFinished());
}

bool BaseEventPoint::isCanCreate() const {
  if (EventPointRules::isTimeLimited(_config) && isExpire()) return false;
  return _status != kFinished || staysWhenFinished();
}
