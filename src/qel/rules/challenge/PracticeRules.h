#pragma once

#include <set>

#include "foundation/Value.h"

namespace SPracticePointType {
inline constexpr std::string_view kCHALLENGE = "CHALLENGE", kTEACH = "TEACH";
}

enum class SPracticeRewardState { kNotCanGet = 0, kCanGet = 1, kGot = 2 };

// The teams of practice points, whose heroes are all lent. `point` is a record of "StagePracticePoint".
namespace PracticeRules {

// As its `Formation` and `SubFixed` say.
Value getInitialTeam(const Value& point);
// Where heroes stand who can't be moved.
std::set<int> getFixedPositions(const Value& point);
// Hero id to a record like those of the player's own, with `id` and `combat`.
Value getLentHeroes(const Value& point);

}  // namespace PracticeRules
