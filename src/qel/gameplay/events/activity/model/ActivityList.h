#pragma once

#include <vector>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// The player's events without their children, sorted by `ShowIndex`, then by id.
class ActivityList {
 public:
  const std::vector<Ref<BaseActivity>>& getAll() const { return _all; }
  // Returns null if there is no such event. An id without the number of a run, such as `Festival`, finds the present
  // run.
  BaseActivity* getActivityById(std::string_view id) const;

  void add(const Ref<BaseActivity>& activity);
  void remove(const BaseActivity* activity);
  void clear() { _all.clear(); }

 private:
  std::vector<Ref<BaseActivity>> _all;
};
