#pragma once

#include "qel/rules/autoChess/BattleChessRules.h"
#include "server/core/Record.h"

// Brings players from the queue into a battle chess match, and settles the match.
namespace BattleChessMatches {

BattleChessPvpMatch getState(const Record& player);
void setState(Record& player, BattleChessPvpMatch state);
// Returns what the player's game needs to find the running match, or `Value()` if there is none. If the server was
// restarted, the match is lost: it counts for nobody, and the player can look for a new one.
Value findMatchInfo(Record& player);

// Called if the player's game can't reach the match. The match doesn't count for the player, and goes on only if
// another person plays in it. Does nothing once the player has joined the match.
void withdraw(Record& player);

void joinQueue(Record& player);
void noteHeartbeat(Record& player);
void leaveQueue(Record& player);
// Runs each second. Opens a match for every four people who wait. Fewer people get townsfolk with about their score
// after some seconds.
void matchWaiting(GameServer& server);

}  // namespace BattleChessMatches
