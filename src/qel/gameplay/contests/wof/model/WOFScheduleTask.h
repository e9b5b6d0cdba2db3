#pragma once

#include <string>

#include "engine/Geometry.h"
#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"

// Something on the map that takes its time, which the server keeps: a march, a cure, research, building. Times are the
// server's, in milliseconds.
class WOFScheduleTask : public Object {
 public:
  WOFScheduleTask(WOFScheduleTaskType type, std::string id) : _type(type), _id(std::move(id)) {}

  // Takes the fields that are there.
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  WOFScheduleTaskType getType() const { return _type; }
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }

  // 0, empty or nothing where the type has none.
  int getTeamIndex() const { return _teamIndex; }
  const std::string& getHeroId() const { return _heroId; }
  const std::string& getTechId() const { return _techId; }
  int getCureDosage() const { return _cureDosage; }
  WOFCell getPos() const { return _pos; }
  WOFCell getStartPos() const { return _startPos; }
  WOFCell getTargetPos() const { return _targetPos; }
  // What an exploration brings back.
  const Value& getFound() const { return _found; }

  bool isRecallable() const;
  // How much of its time has passed, 0 to 1.
  float getTimeFactor(int64_t nowMs) const;
  // Where its army is, between cells.
  Vec2 getSubPoint(int64_t nowMs) const;

 private:
  WOFScheduleTaskType _type;
  std::string _id, _heroId, _techId;
  int64_t _startTime = 0, _endTime = 0;
  int _teamIndex = 0, _cureDosage = 0;
  WOFCell _pos, _startPos, _targetPos;
  // A recalled army turns round between two cells.
  Vec2 _startPoint;
  Value _found;
};
