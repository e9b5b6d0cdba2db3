#pragma once

#include "qel/rules/autoChess/BattleChessRules.h"
#include "server/core/Record.h"

// The way from the queue into a room, and back out with a place.
namespace BattleChessMatches {

BattleChessPvpMatch getState(const Record& player);
void setState(Record& player, BattleChessPvpMatch state);
// What his game needs to find his running match; nothing without one. A match that was lost with the server counts for
// nobody: he is idle again.
Value findMatchInfo(Record& player);

// He never got to his match: it goes on without him, and doesn't count for him.
void withdraw(Record& player);

void joinQueue(Record& player);
void noteHeartbeat(Record& player);
void leaveQueue(Record& player);
// Each second. Four persons play at once; fewer get townsfolk of their score after some seconds.
void matchWaiting(GameServer& server);

}  // namespace BattleChessMatches
