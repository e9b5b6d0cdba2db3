#pragma once

#include <string>

#include "foundation/Value.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/world/Board.h"

// The boards of the arcade's games. An event has one for each round, a club game one for each club and week. They hold
// best scores.
namespace GameBoards {

// `event` is a row of "Activity", `game` one of "ClubGame".
Board ofEvent(GameServer& server, const Value& event, int64_t round);
Board ofClub(GameServer& server, const Value& game, int64_t week, const std::string& clubId);

// Returns {rows, self} for the places that the request names in `from` and `to`. Refuses the request if these are more
// than 50 places.
Value describePage(Board board, Call& call);
void pay(Board board, const Value& bands, const Value& mailId);

// Adds the townsfolk, whose scores rise in the course of the round or week.
void fill(Board& board);

}  // namespace GameBoards
