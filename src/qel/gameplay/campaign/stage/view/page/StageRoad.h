#pragma once

#include <vector>

#include "engine/nodes/Image.h"

// Footsteps from one place of a map to another. They light up as the player gets on.
class StageRoad : public Node {
 public:
  // The main road winds, as it does in the maps' pictures, and a side path is straight.
  enum class Course { kWinding, kStraight };
  StageRoad(Vec2 from, Vec2 to, Course course);

  // Lights a share of the steps, from 0 to 1.
  void setWalked(float share);
  // Lights the steps one after the other.
  void walk(float delaySeconds, float seconds);

 private:
  std::vector<Image*> _steps;
};
