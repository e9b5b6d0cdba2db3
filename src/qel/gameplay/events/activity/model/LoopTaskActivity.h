#pragma once

#include "qel/gameplay/events/activity/model/TaskActivity.h"

// A list of tasks that starts over once all of it is claimed.
class LoopTaskActivity : public TaskActivity {
 public:
  using TaskActivity::TaskActivity;
  void synchronize(const Value& data) override {
    TaskActivity::synchronize(data);
    _loopLeft = data["loopLeft"].asInt32(_loopLeft);
  }

  int getLoopTime() const { return getActivityConfig()["loopTime"].asInt32(1); }
  // With the round that is being played.
  int getLoopLeft() const { return _loopLeft; }

 private:
  int _loopLeft = 0;
};
