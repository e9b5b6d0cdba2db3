#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// When a player's things start over: the table "Reset". Mere numbers need none of this; they are a `Count`.
namespace Resets {

// Key: the row's id. Runs before he next does anything, and once however many were missed.
inline const ServerHook<void(Record& player)> kAt{"Resets::kAt"};
// Key: the row's id. Runs when his game asks what has started over; its System gets the answer in `doReset`.
inline const ServerHook<Value(Record& player)> kResult{"Resets::kResult", HookName::kOneForEachKey};

// Gives whether any was due.
bool runDue(Record& player);
// Those that have run since this was last asked, for his game.
Value takeNews(Record& player);
// Works out anew when the next one is due: the table may have changed.
void plan(Record& player);

}  // namespace Resets
