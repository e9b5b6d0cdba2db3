#pragma once

#include <vector>

#include "engine/nodes/Image.h"

// Footsteps from one place of a map to another, which light up as the player gets on.
class StageRoad : public Node {
 public:
  // The main road winds as the maps' pictures do; a side path is straight.
  enum class Course { kWinding, kStraight };
  StageRoad(Vec2 from, Vec2 to, Course course);

  // From 0 to 1.
  void setWalked(float share);
  void walk(float delaySeconds, float seconds);

 private:
  std::vector<Image*> _steps;
};
