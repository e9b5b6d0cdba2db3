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

  // Takes over the data. Fields that are missing stay as they were.
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  WOFScheduleTaskType getType() const { return _type; }
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }

  // Fields that the task's type doesn't use are 0 or empty.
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
  // Returns how much of the task's time has passed, from 0 to 1.
  float getTimeFactor(int64_t nowMs) const;
  // Returns where the task's army is. The point may lie between cells.
  Vec2 getSubPoint(int64_t nowMs) const;

 private:
  WOFScheduleTaskType _type;
  std::string _id, _heroId, _techId;
  int64_t _startTime = 0, _endTime = 0;
  int _teamIndex = 0, _cureDosage = 0;
  WOFCell _pos, _startPos, _targetPos;
  // Where the army started. A recalled army turns round between two cells.
  Vec2 _startPoint;
  Value _found;
};
