#pragma once

#include <string>

#include "foundation/Value.h"

class GameServer;
class Record;

// From asking for a match to its room. A waiting person of about the same grade comes first; after some seconds one of
// the townsfolk does. A match binds once both have confirmed it: whoever stays away from then on has lost. Who lets it
// fail before may ask for the next one after a pause.
namespace LadderQueue {

enum Code { kBusy = 51600, kConfirmedAlready, kNoMatch, kPausing };

// He waits, or has a match that isn't confirmed yet.
bool has(GameServer& server, const std::string& rid);
void join(Record& player);
// A match that he hasn't confirmed fails. Refuses when he has.
void leave(Record& player);
void keepWaiting(Record& player);
void confirm(Record& player);
// He can't get to a match that he has confirmed: it fails as if he hadn't. False when it has begun.
bool callOff(Record& player);
// {rival, battleRoom} of the match that he has confirmed and that isn't over; nothing without one.
Value findMatch(const Record& player);
// Each second.
void update(GameServer& server);

}  // namespace LadderQueue
