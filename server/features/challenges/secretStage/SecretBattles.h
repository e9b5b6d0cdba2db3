#pragma once

#include "server/battle/FoughtBattle.h"
#include "server/core/GameServer.h"
#include "server/core/Record.h"

// The battles of the secret stage, and for each point the three weakest teams that passed it.
namespace SecretBattles {

// `challengeTime` numbers the attempt.
Value make(const Record& player, const Value& point, const Value& team, int64_t challengeTime);

// Keeps a win if it is among the weakest, one for each player.
void notePass(const Record& player, const Value& team, const FoughtBattle& fought);
// [{reportId, pointId, playerName, team, heros, combat}], the weakest first. Townsfolk fight the point before it is
// first asked for.
Value getPassRecords(GameServer& server, const Value& point);

}  // namespace SecretBattles
