#pragma once

#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// Challenges to everybody, posted in the chat. The chat keeps the offers. The feature with the friend rooms lets
// players fight.
namespace Challenges {

// Opens a room for the host and the guest. Returns what both games get as `room`. Unless a feature adds this, no
// challenge can be accepted.
inline const ServerHook<Value(Call& guest, Record& host, int64_t messageId)> kOpenRoom{"Challenges::kOpenRoom",
                                                                                       HookName::kOneForEachKey};
// `kStart`, `kFinish` and `kLeave` answer the requests to start, finish and leave the fight in the caller's room.
inline const ServerHook<Value(Call& call)> kStart{"Challenges::kStart"};
inline const ServerHook<Value(Call& call)> kFinish{"Challenges::kFinish"};
inline const ServerHook<Value(Call& call)> kLeave{"Challenges::kLeave"};

// Call it once for each fight, with the battle server's verdict. It pays both players, but only for their first fights
// of the day. Returns what each got, by rid.
Value pay(Record& winner, Record& loser);

// Returns the messages of the open challenges, the oldest first, without those of players whom the reader has blocked.
Value getOpen(const Record& reader);

}  // namespace Challenges
