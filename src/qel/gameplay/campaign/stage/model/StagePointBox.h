#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"
#include "qel/gameplay/campaign/stage/model/StageBoxState.h"
#include "qel/rules/stage/StageType.h"

class BaseStagePoint;

// The element beside a point: a box of some kind, a figure or a signpost. docs/campaign.md lists the kinds.
class StagePointBox : public Object {
 public:
  StagePointBox(BaseStagePoint* owner, Value config);
  // Applies a change {`taken`, `times`, `time`}.
  void sync(const Value& data);

  BaseStagePoint* getOwner() const { return _owner; }
  const Value& getConfig() const { return _config; }
  ElementKind getKind() const { return _kind; }
  Value getRewards() const;

  // Returns `kCanReceive` once the point is passed, for a trap box at any time, and `kHasReceived` after the element
  // was taken.
  StageBoxState getBoxState() const;
  StageBoxState getRealBoxState() const { return getBoxState(); }
  // True if something waits in the element and the player should be told so.
  bool hasRedPoint() const;
  // True if the element stays where it is once it is empty, so that a run box can hide in it.
  bool canHideRunBox() const;
  // Returns when the element was taken, in seconds of server time; 0 if it wasn't.
  int64_t getObtainTime() const { return _obtainTime; }

  // For a box that pays for repeated taps: how often it was tapped, and the records of its `content` by the number of
  // taps.
  int getTimes() const { return _times; }
  std::map<int, Value> getContentMaps() const;

  // For a run box: the state of the chest that the player opens before the box begins to run. Some have no such chest.
  StageBoxState getInitialStatus() const { return getBoxState(); }
  bool hasFirstBox() const { return !_config["reward_initial"].isNothing(); }
  // For a run box: the id of the point at which it is. Empty until the chest at its start is opened, if it has one, and
  // after its last stop.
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
