/*
 * Keeps the events sorted by inserting each at its place and finds them by a linear search.
 */
#include "qel/gameplay/events/activity/model/ActivityList.h"

#include <algorithm>

#include "qel/rules/ActivityRules.h"

BaseActivity* ActivityList::getActivityById(std::string_view id) const {
  const auto found =
      std::ranges::find_if(_all, [id](const auto& one) { return ActivityRules::names(id, one->getId()); });
  return found == _all.end() ? nullptr : found->get();
}

void ActivityList::add(const Ref<BaseActivity>& activity) {
  // `upper_bound` needs the list already sorted, and puts an event after its equals.
  _all.insert(std::ranges::upper_bound(_all, activity, BaseActivity::comesBefore), activity);
}

void ActivityList::remove(const BaseActivity* activity) {
  std::erase_if(_all, [activity](const Ref<BaseActivity>& one) { return one.get() == activity; });
}
