#pragma once

#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// Challenges to anybody, posted in the chat. The chat keeps the offers; whoever keeps the friend rooms has them fought.
namespace Challenges {

// Opens a room for the host and the caller, and answers with what both games get as `room`. While nobody does, no
// challenge can be accepted.
inline const ServerHook<Value(Call& guest, Record& host, int64_t messageId)> kOpenRoom{"Challenges::kOpenRoom",
                                                                                       HookName::kOneForEachKey};
// The rules of the caller's room.
inline const ServerHook<Value(Call& call)> kStart{"Challenges::kStart"};
inline const ServerHook<Value(Call& call)> kFinish{"Challenges::kFinish"};
inline const ServerHook<Value(Call& call)> kLeave{"Challenges::kLeave"};

// To be called once for each fight, with the battle server's verdict. A player's first ones of the day pay. Gives
// what came, by rid.
Value pay(Record& winner, Record& loser);

// The messages of those that he may see, the oldest first.
Value getOpen(const Record& reader);

}  // namespace Challenges
