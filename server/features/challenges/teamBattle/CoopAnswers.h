#pragma once

#include "server/core/Record.h"

// What the team battle tells a player's game.
namespace CoopAnswers {

// The three on offer to him, the weakest first.
Value getRivals(const Record& player);
// {rivals, teamInfo, battle, tBPTeamInfo}; no `teamInfo` without a team.
Value describe(const Record& player);
// After a change of the team: pushes that to the others who have joined it, and gives his own.
Value tellTeam(const Record& team, const Record& player);

}  // namespace CoopAnswers
