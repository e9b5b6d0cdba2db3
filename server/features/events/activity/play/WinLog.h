#pragma once

#include "foundation/Random.h"
#include "server/features/events/activity/RunningActivity.h"

// The latest wins of everybody in a run: those of persons as they were noted, and one of the townsfolk's every few
// minutes. Each has a `nickname`, and a time in milliseconds that no other one has.
class WinLog {
 public:
  WinLog(const RunningActivity& activity, const char* timeKey) : _activity(activity), _timeKey(timeKey) {}

  // Of the player whose run it is.
  void note(Value win);
  // The oldest first.
  Value list(const Callback<Value(Random&)>& makeTownWin) const;

 private:
  Ref<Record> findRecord() const;
  // Of this run; an earlier one's are passed over.
  Value getNoted() const;

  const RunningActivity& _activity;
  const char* _timeKey;
};
