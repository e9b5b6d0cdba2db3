#pragma once

#include <set>

#include "foundation/Value.h"

namespace SPracticePointType {
inline constexpr std::string_view kCHALLENGE = "CHALLENGE", kTEACH = "TEACH";
}

enum class SPracticeRewardState { kNotCanGet = 0, kCanGet = 1, kGot = 2 };

// The teams of practice points, whose heroes are all lent. `point` is a record of "StagePracticePoint".
namespace PracticeRules {

// Returns the team that a point begins with, as its `Formation` and `SubFixed` say.
Value getInitialTeam(const Value& point);
// Returns the positions of the heroes whom the player can't move.
std::set<int> getFixedPositions(const Value& point);
// Returns the point's lent heroes: hero id to a record like those of the player's own heroes, with `id` and `combat`.
Value getLentHeroes(const Value& point);

}  // namespace PracticeRules
