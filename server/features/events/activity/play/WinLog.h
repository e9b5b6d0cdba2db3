#pragma once

#include "foundation/Random.h"
#include "server/features/events/activity/RunningActivity.h"

// The latest wins of all players in a run of an event: those of persons as they were noted, and one of a townsman every
// few minutes. Each has a `nickname`, and a time in milliseconds that no other one has.
class WinLog {
 public:
  WinLog(const RunningActivity& activity, const char* timeKey) : _activity(activity), _timeKey(timeKey) {}

  // Notes a win of the player whose run it is.
  void note(Value win);
  // Returns the wins, the oldest first. `makeTownWin` makes the win of a townsman.
  Value list(const Callback<Value(Random&)>& makeTownWin) const;

 private:
  Ref<Record> findRecord() const;
  // Returns the noted wins of this run, and none of earlier runs.
  Value getNoted() const;

  const RunningActivity& _activity;
  const char* _timeKey;
};
