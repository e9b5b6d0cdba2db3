#pragma once

#include "server/core/Record.h"

// The answers and pushes that tell a game how the player's team battle stands.
namespace CoopAnswers {

// Returns the ids of the three rivals whom the player can choose from, the weakest first.
Value getRivals(const Record& player);
// Returns {rivals, teamInfo, battle, tBPTeamInfo}, without `teamInfo` if the player has no team.
Value describe(const Record& player);
// Call it after a change of the team. Pushes the new state to its other members, except for those who have only lent a
// hero, and returns the player's own.
Value tellTeam(const Record& team, const Record& player);

}  // namespace CoopAnswers
