#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "server/features/contests/tournament/rules/HeatSchedule.h"

namespace tournament {

// The heroes whom an entrant sends into each round; the first round has index 0. A preliminary takes one hero, a final
// round three in their order.
using HeatTeams = std::array<std::vector<std::string>, kLastRound>;

enum class TeamProblem { kNone, kLockedRoundChanged, kWrongSize, kNotOwned, kTwiceInOneTeam, kTooOftenInPreliminaries };

// Checks whether `wanted` may replace `saved`.
TeamProblem checkTeams(const HeatTeams& wanted, const HeatTeams& saved, int lockedRounds,
                       std::span<const std::string> ownedHeroes);
// Returns the teams with the strongest heroes that the rules allow in each open round. Five heroes are enough for all
// rounds.
HeatTeams fillTeams(HeatTeams teams, int lockedRounds, std::span<const std::string> strongestFirst);
// Returns the teams as other players may see them: open rounds are empty.
HeatTeams hideOpenRounds(HeatTeams teams, int lockedRounds);

}  // namespace tournament
