#pragma once

#include <vector>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// The player's events, by `ShowIndex`, then id.
class ActivityList {
 public:
  const std::vector<Ref<BaseActivity>>& getAll() const { return _all; }
  // A bare real id finds the present run.
  BaseActivity* getActivityById(std::string_view id) const;

  void add(const Ref<BaseActivity>& activity);
  void remove(const BaseActivity* activity);
  void clear() { _all.clear(); }

 private:
  std::vector<Ref<BaseActivity>> _all;
};
