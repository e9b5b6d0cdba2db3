#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"

#include "qel/gameplay/contests/wof/model/map/WOFMapInf.h"

void WOFScheduleTask::sync(const Value& data) {
  _startTime = data["startTime"].asInt(_startTime);
  _endTime = data["endTime"].asInt(_endTime);
  _teamIndex = data["teamIndex"].asInt32(_teamIndex);
  _cureDosage = data["cureDosage"].asInt32(_cureDosage);
  if (data.has("heroId")) _heroId = data["heroId"].asText();
  if (data.has("techId")) _techId = data["techId"].asText();
  if (data.has("found")) _found = data["found"];
  if (data.has("pos")) _pos = WOFCell::of(data["pos"]);
  if (data.has("startPos")) _startPos = WOFCell::of(data["startPos"]);
  if (data.has("targetPos")) _targetPos = WOFCell::of(data["targetPos"]);
  if (const Value& point = data[data.has("startPoint") ? "startPoint" : "startPos"])
    _startPoint = {static_cast<float>(point[0].asNumber()), static_cast<float>(point[1].asNumber())};
}

bool WOFScheduleTask::isRecallable() const {
  using enum WOFScheduleTaskType;
  return _type == kExpedition || _type == kExplore || _type == kMoving;
}

float WOFScheduleTask::getTimeFactor(int64_t nowMs) const {
  if (nowMs >= _endTime) return 1;
  return nowMs <= _startTime ? 0 : static_cast<float>(nowMs - _startTime) / static_cast<float>(_endTime - _startTime);
}

Vec2 WOFScheduleTask::getSubPoint(int64_t nowMs) const {
  return _startPoint + (WOFToPoint(_targetPos) - _startPoint) * getTimeFactor(nowMs);
}
