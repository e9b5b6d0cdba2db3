#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// When things of a player start over, by the table "Reset". Numbers that only start over need none of this; use a
// `Count`.
namespace Resets {

// Runs when a row of "Reset" is due, before the player does anything else. It runs once, however many times were
// missed. The key is the row's id.
inline const ServerHook<void(Record& player)> kAt{"Resets::kAt"};
// Runs when the player's game asks what has started over. The System in the game gets the result in `doReset`. The key
// is the row's id.
inline const ServerHook<Value(Record& player)> kResult{"Resets::kResult", HookName::kOneForEachKey};

// Runs `kAt` for all rows that are due. Returns true if there were any.
bool runDue(Record& player);
// Returns the ids of the rows that have run since the last call, for the player's game.
Value takeNews(Record& player);
// Computes anew when the next row is due, since the table may have changed.
void plan(Record& player);

}  // namespace Resets
