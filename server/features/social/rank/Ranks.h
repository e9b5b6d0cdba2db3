#pragma once

#include "qel/rules/RankType.h"
#include "server/core/Call.h"
#include "server/world/Board.h"

// Any `Board` whose number is a `RankType`, or has a row in the table "Board", can be read by the game's `RankSystem`.
// It is a tab of the leaderboard screen as soon as it has a row or a `Board::kFill`.
namespace Ranks {

// Key: the type. Adds to each row on its way to the game what isn't kept on the board. The call is the reader's.
inline const ServerHook<void(Call& call, Value& row)> kRowFields{"Ranks::kRowFields"};

}  // namespace Ranks
