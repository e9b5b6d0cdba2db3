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
  // Returns the factor by which time passes for the group's members. It is 0 while the group is paused.
  float getPace() const { return _paused ? 0 : _speed; }

 private:
  float _speed = 1;
  bool _paused = false;
};

// The groups of all clips, or of all figures, by name.
class MotionGroups {
 public:
  // Returns null if nobody has asked `get` for the group yet.
  MotionGroup* find(std::string_view name) const;
  // Returns the group, and creates it first if there is none.
  MotionGroup* get(std::string_view name);
  // Forgets all groups. Their members keep them, but the next `get` creates a new one.
  void clearAll() { _groups.clear(); }

 private:
  std::map<std::string, Ref<MotionGroup>, std::less<>> _groups;
};
