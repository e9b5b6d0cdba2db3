#pragma once

#include "server/features/contests/clubArena/ClubArenaLadder.h"

class Call;

// The three players whom a player may challenge in a theme. They stay the same until the player or one of them changes
// rank, or until the player asks for others. For a player without a rank, they also change with the combat of the
// player's team.
namespace ClubArenaRivals {

// Returns the rivals, and draws new ones if need be.
Value describe(ClubArenaLadder& ladder, const Record& player, std::string_view theme);
void drawAnew(ClubArenaLadder& ladder, const Record& player, std::string_view theme);
// Returns the rival whom the call names by `rivalId`. Refuses the call if that player isn't on offer, or no longer
// holds the rank `rivalRank`.
Board::Row require(ClubArenaLadder& ladder, Call& call, std::string_view theme);

}  // namespace ClubArenaRivals
