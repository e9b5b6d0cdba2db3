#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// The timetable of a plane-war level: which enemy comes when. Nothing in it is random, so players can learn a level.
namespace PlaneWaves {

struct Arrival {
  // Milliseconds from the run's start.
  int64_t atMs;
  // The ids of rows in "MiniPlaneEnemy" and "MiniPlanePath".
  std::string enemyId, pathId;
  // The height at which the enemy appears, as a share of the window's height.
  float y;
};

// Returns the arrivals in the order of their time.
std::vector<Arrival> plan(const Value& waves, int64_t firstTimeMs);

}  // namespace PlaneWaves
