#pragma once

#include <map>
#include <string>
#include <string_view>

#include "foundation/Ref.h"

// Clips or figures that pause and change speed together, such as all those of a battle.
class MotionGroup : public Object {
 public:
  void pause() { _paused = true; }
  void resume() { _paused = false; }
  bool isPaused() const { return _paused; }
  void setSpeed(float factor) { _speed = factor; }
  float getSpeed() const { return _speed; }
  // What time means for its members; 0 while it is paused.
  float getPace() const { return _paused ? 0 : _speed; }

 private:
  float _speed = 1;
  bool _paused = false;
};

// Groups by name.
class MotionGroups {
 public:
  // Nothing when nobody asked for it yet.
  MotionGroup* find(std::string_view name) const;
  // Made when first asked for.
  MotionGroup* get(std::string_view name);
  // Members keep the group they have; the next request for a name makes a new one.
  void clearAll() { _groups.clear(); }

 private:
  std::map<std::string, Ref<MotionGroup>, std::less<>> _groups;
};
