#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// The timetable of a plane-war level: who comes when. There is no chance in it, so a level can be learnt.
namespace PlaneWaves {

struct Arrival {
  // From the run's start.
  int64_t atMs;
  // Rows of "MiniPlaneEnemy" and "MiniPlanePath".
  std::string enemyId, pathId;
  // A share of the window's height.
  float y;
};

// In the order of time.
std::vector<Arrival> plan(const Value& waves, int64_t firstTimeMs);

}  // namespace PlaneWaves
