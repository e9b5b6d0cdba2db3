#pragma once

#include "server/core/Record.h"

// Describes the arena for a player's game.
namespace ArenaAnswers {

Value describeSeason(const GameServer& server);
Value describeOwn(Record& player);
// Returns an `ArenaOppoRecord`.
Value describeRival(const Record& rival, int64_t rank);
// Returns {season, arena, challenge, sleep}.
Value describe(Record& player);
// Like `describe`, but with the `rivals` on offer. Remembers which player was shown at each rank.
Value describeWithRivals(Record& player);

}  // namespace ArenaAnswers
