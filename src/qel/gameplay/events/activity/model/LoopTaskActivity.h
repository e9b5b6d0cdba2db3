#pragma once

#include "qel/gameplay/events/activity/model/TaskActivity.h"

// A list of tasks that starts again once all of them are claimed, until its rounds are used up.
class LoopTaskActivity : public TaskActivity {
 public:
  using TaskActivity::TaskActivity;
  void synchronize(const Value& data) override {
    TaskActivity::synchronize(data);
    _loopLeft = data["loopLeft"].asInt32(_loopLeft);
  }

  int getLoopTime() const { return getActivityConfig()["loopTime"].asInt32(1); }
  // Returns how many rounds are left, including the current one.
  int getLoopLeft() const { return _loopLeft; }

 private:
  int _loopLeft = 0;
};
