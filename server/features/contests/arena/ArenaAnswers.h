#pragma once

#include "server/core/Record.h"

// The arena as a player's game is told it.
namespace ArenaAnswers {

Value describeSeason(const GameServer& server);
Value describeOwn(Record& player);
// An `ArenaOppoRecord`.
Value describeRival(const Record& rival, int64_t rank);
// {season, arena, challenge, sleep}
Value describe(Record& player);
// The same with `rivals`, and remembers whom he was shown at each rank.
Value describeWithRivals(Record& player);

}  // namespace ArenaAnswers
