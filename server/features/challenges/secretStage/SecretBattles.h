#pragma once

#include "server/battle/FoughtBattle.h"
#include "server/core/GameServer.h"
#include "server/core/Record.h"

// The battles of the secret stage. For each point the three wins with the lowest combat are kept, one for each player.
namespace SecretBattles {

// Returns the battle of a team at a point. `challengeTime` is the number of the attempt, from 1.
Value make(const Record& player, const Value& point, const Value& team, int64_t challengeTime);

// Keeps a win if it is among the point's three with the lowest combat. Only the best one of each player counts.
void notePass(const Record& player, const Value& team, const FoughtBattle& fought);
// Returns the point's kept wins, the lowest combat first: [{reportId, pointId, rid, playerName, team, heros, combat}].
// At the first call, townsfolk fight at the point, so that there is a win to show.
Value getPassRecords(GameServer& server, const Value& point);

}  // namespace SecretBattles
