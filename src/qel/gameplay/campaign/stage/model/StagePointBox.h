#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"
#include "qel/gameplay/campaign/stage/model/StageBoxState.h"
#include "qel/rules/stage/StageType.h"

class BaseStagePoint;

// The element beside a point: a box of some kind, a figure, a signpost.
class StagePointBox : public Object {
 public:
  StagePointBox(BaseStagePoint* owner, Value config);
  // {`taken`, `times`, `time`}
  void sync(const Value& data);

  BaseStagePoint* getOwner() const { return _owner; }
  const Value& getConfig() const { return _config; }
  ElementKind getKind() const { return _kind; }
  Value getRewards() const;

  // It can be taken once its point is passed; a trap box at any time.
  StageBoxState getBoxState() const;
  StageBoxState getRealBoxState() const { return getBoxState(); }
  // Something waits in it, and the player should be told so.
  bool hasRedPoint() const;
  // It stays where it is once it is empty, so that a run box can hide in it.
  bool canHideRunBox() const;
  // Server time in seconds; 0 before.
  int64_t getObtainTime() const { return _obtainTime; }

  // A times box: how often it was tapped, and the records of its `content` by that count.
  int getTimes() const { return _times; }
  std::map<int, Value> getContentMaps() const;

  // A run box: its first box, and the point where it stands. Empty before it sets off and after its last stop.
  StageBoxState getInitialStatus() const { return getBoxState(); }
  bool hasFirstBox() const { return !_config["reward_initial"].isNothing(); }
  const std::string& getStop() const { return _stop; }
  void setStop(std::string pointId) { _stop = std::move(pointId); }

 private:
  BaseStagePoint* _owner;
  Value _config;
  ElementKind _kind;
  bool _isTaken = false;
  int _times = 0;
  int64_t _obtainTime = 0;
  std::string _stop;
};
