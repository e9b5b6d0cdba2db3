#pragma once

#include "server/features/contests/clubArena/ClubArenaLadder.h"

class Call;

// The three whom a player may challenge in a theme. They stay until he or one of them moves, or he asks for others.
namespace ClubArenaRivals {

// The best first.
Value describe(ClubArenaLadder& ladder, const Record& player, std::string_view theme);
void drawAnew(ClubArenaLadder& ladder, const Record& player, std::string_view theme);
// The one that the call names by `rivalId`, while he still holds its `rivalRank`.
Board::Row require(ClubArenaLadder& ladder, Call& call, std::string_view theme);

}  // namespace ClubArenaRivals
