#pragma once

#include "qel/rules/RankType.h"
#include "server/core/Call.h"
#include "server/world/Board.h"

// The game's `RankSystem` can read any `Board` whose type is a `RankType`, or has a row in the table "Board". If the
// type is in `kTabRankType`, the board becomes a tab of the leaderboard screen as soon as it has a row or a
// `Board::kFill`.
namespace Ranks {

// Adds fields that the board doesn't keep to each row that the game's `RankSystem` gets. The key is the board's type.
// `call` is the request of the player who reads.
inline const ServerHook<void(Call& call, Value& row)> kRowFields{"Ranks::kRowFields"};

}  // namespace Ranks
