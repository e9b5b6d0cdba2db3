#pragma once

#include <string>

#include "foundation/Value.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/world/Board.h"

// The boards of the mini-games: the best score of each round of an event, and of each club and game for the week.
namespace GameBoards {

// `event` is a row of "Activity", `game` one of "ClubGame".
Board ofEvent(GameServer& server, const Value& event, int64_t round);
Board ofClub(GameServer& server, const Value& game, int64_t week, const std::string& clubId);

// {rows, self} for the places `from` to `to` of the call.
Value describePage(Board board, Call& call);
void pay(Board board, const Value& bands, const Value& mailId);

// Enters the townsfolk, whose scores rise over the week.
void fill(Board& board);

}  // namespace GameBoards
