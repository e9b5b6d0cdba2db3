/*
 * Looks up groups by name; `get` adds a missing one, so later calls with that name share it.
 */
#include "engine/anim/MotionGroup.h"

MotionGroup* MotionGroups::find(std::string_view name) const {
  auto found = _groups.find(name);
  return found == _groups.end() ? nullptr : found->second.get();
}

MotionGroup* MotionGroups::get(std::string_view name) {
  if (MotionGroup* group = find(name)) return group;
  return _groups.emplace(name, make<MotionGroup>()).first->second.get();
}
