#pragma once

#include <string>

#include "foundation/Value.h"

class GameServer;
class Record;

// The queue of the ladder, from asking for a match to its room. A player meets a waiting person of about the same
// grade, or after some seconds a townsman. Once both have confirmed the match, a player who stays away loses it. A
// player who lets it fail before that must pause before the next one.
namespace LadderQueue {

enum Code { kBusy = 51600, kConfirmedAlready, kNoMatch, kPausing };

// True if the player is waiting, or has a match that isn't confirmed by everybody yet.
bool has(GameServer& server, const std::string& rid);
void join(Record& player);
// Takes the player out of the queue. A match that the player hasn't confirmed fails. Refuses the call if the player has
// confirmed it.
void leave(Record& player);
void keepWaiting(Record& player);
void confirm(Record& player);
// Called when the player's game can't reach a match that was confirmed. The match fails as if the player hadn't
// confirmed it. Returns false if there is no such match, or if it has begun already.
bool callOff(Record& player);
// Returns {rival, battleRoom} of the match that the player has confirmed and that isn't over, or `Value()` if there is
// none.
Value findMatch(const Record& player);
// Ends matches that weren't confirmed in time, drops players whose games are silent, and gives a townsman as rival to
// those who have waited long enough. Called each second.
void update(GameServer& server);

}  // namespace LadderQueue
