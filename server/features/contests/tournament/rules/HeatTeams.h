#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "server/features/contests/tournament/rules/HeatSchedule.h"

namespace tournament {

// Whom an entrant sends into each round, the first at index 0: one hero in a preliminary, three in order in a final.
using HeatTeams = std::array<std::vector<std::string>, kLastRound>;

enum class TeamProblem { kNone, kLockedRoundChanged, kWrongSize, kNotOwned, kTwiceInOneTeam, kTooOftenInPreliminaries };

// Whether `wanted` may take the place of `saved`.
TeamProblem checkTeams(const HeatTeams& wanted, const HeatTeams& saved, int lockedRounds,
                       std::span<const std::string> ownedHeroes);
// Gives each open round the strongest heroes that the rules allow. Five heroes are enough for all rounds.
HeatTeams fillTeams(HeatTeams teams, int lockedRounds, std::span<const std::string> strongestFirst);
// What other players may see: the open rounds are empty.
HeatTeams hideOpenRounds(HeatTeams teams, int lockedRounds);

}  // namespace tournament
