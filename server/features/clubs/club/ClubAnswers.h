#pragma once

#include <string>

#include "server/core/Record.h"

// Clubs and their people, as the game is told them.
namespace ClubAnswers {

// The club as that member sees it; the whole one also has its rank and points.
Value describeBriefly(Record& club, const std::string& rid);
Value describe(Record& club, const Record& member);
// His past in clubs, and while he is in none, who invites him.
Value describeHistory(const Record& player);

// What anybody may see of a club.
Value describeCard(Record& club, const std::string& onlooker);
// {lb, pr, total} of the clubs' board, each row a card.
Value describePage(const Record& onlooker, int64_t first, int64_t last);

// For a row of a list: `Players::describe` with {online, lastOnlineTime}.
Value describePlayer(GameServer& server, const std::string& rid);
Value describeMember(const Record& club, const std::string& rid);

// A push with `club` as he sees it, to one member, or to all but the one who caused it.
void tell(Record& club, const std::string& rid, int pushId, Value fields = {});
void tellOthers(Record& club, const std::string& causer, int pushId, const Value& fields = {});

}  // namespace ClubAnswers
