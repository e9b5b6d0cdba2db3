#pragma once

#include "server/battle/FoughtBattle.h"
#include "server/features/campaign/stage/Campaign.h"

// A hard point takes two wins in a row, one by each of its teams. A player has one run at a time; a defeat ends it, and
// so do leaving and a new login.
namespace HardRuns {

// {sunTeam, moonTeam}; one that is left out stays as it is. Refuses when a hero would stand in both.
void saveTeams(Record& player, const Campaign::PointPlace& point, const Value& teams);

// `params` {the teams, firstBattle, currTeam}. Gives the battle.
Value beginBattle(Call& call, const Campaign::PointPlace& point);
// Gives {pass}, and after the second win also {stars, rewards}.
Value settleBattle(Record& player, const Campaign::PointPlace& point, const FoughtBattle& fought);
void end(Record& player);

// The battle of team 1 or 2.
Value makeBattle(const Record& player, const Campaign::PointPlace& point, int teamIndex, const Value& team);

}  // namespace HardRuns
