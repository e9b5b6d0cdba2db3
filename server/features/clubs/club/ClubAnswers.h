#pragma once

#include <string>

#include "server/core/Record.h"

// Describes clubs and their members for the game.
namespace ClubAnswers {

// Returns the club as that member sees it. `describe` adds the club's rank and points, and the member's past in clubs.
Value describeBriefly(Record& club, const std::string& rid);
Value describe(Record& club, const Record& member);
// Returns the player's past in clubs, and the clubs that invite the player.
Value describeHistory(const Record& player);

// Returns what any player may see of a club.
Value describeCard(Record& club, const std::string& onlooker);
// Returns a page of the clubs' board, {lb, pr, total}, with a card for each club.
Value describePage(const Record& onlooker, int64_t first, int64_t last);

// Returns a player's row for a list: `Players::describe` with {online, lastOnlineTime}.
Value describePlayer(GameServer& server, const std::string& rid);
Value describeMember(const Record& club, const std::string& rid);

// Sends a push to one member, or to all but the one who caused the change. Its field `club` shows the club as the
// receiver sees it.
void tell(Record& club, const std::string& rid, int pushId, Value fields = {});
void tellOthers(Record& club, const std::string& causer, int pushId, const Value& fields = {});

}  // namespace ClubAnswers
