#pragma once

#include "server/battle/FoughtBattle.h"
#include "server/features/campaign/stage/Campaign.h"

// The battles at hard points. A hard point takes two wins in a row, one by each of its teams. A player has one run at a
// time. It ends with a defeat, when the player leaves, and with a new login.
namespace HardRuns {

// Saves the point's teams, {sunTeam, moonTeam}. A team that is left out stays as it is. Refuses the call if a team
// isn't allowed, or if a hero would be in both.
void saveTeams(Record& player, const Campaign::PointPlace& point, const Value& teams);

// Begins the first or second battle of a run and returns it. The call's `params` hold the teams, `currTeam`, and
// `firstBattle`.
Value beginBattle(Call& call, const Campaign::PointPlace& point);
// Keeps the first win, or pays for the second. Returns {pass}, and after the second win also {stars, rewards}.
Value settleBattle(Record& player, const Campaign::PointPlace& point, const FoughtBattle& fought);
// Forgets the first win, if there is one and the second battle hasn't begun.
void end(Record& player);

// Returns the battle of team 1 ("sunTeam") or 2 ("moonTeam").
Value makeBattle(const Record& player, const Campaign::PointPlace& point, int teamIndex, const Value& team);

}  // namespace HardRuns
