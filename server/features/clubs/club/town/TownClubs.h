#pragma once

#include <string>
#include <vector>

#include "server/core/Record.h"

class Board;

// What townsfolk do in clubs: in their own (data/server/townClubs.json), and in those that people have founded.
namespace TownClubs {

// Gives the townsfolk's clubs their officers, levels and rules. Does so once in each store.
void open(GameServer& server);
void fillBoard(Board& board);
void seatVeteran(Record& veteran);

// Adds what the club's townsfolk have done since the last call. Most donate each day. If a person leads the club, one
// of the townsfolk applies for a seat. If a townsman leads it, people who have contributed much become elites.
void catchUp(Record& club);
// Lets one of the townsfolk's clubs invite a person without a club, if they meet its limits and no club has invited
// them yet.
void inviteSeeker(const Record& player);

// The `answer...` functions let townsfolk answer after some seconds, with the same requests as people. They accept an
// application only if one of them is the club's president.
void answerApplication(const Record& club, const std::string& rid);
void answerInvitation(const Record& club, const std::string& rid);
void answerRecruitLine(const Record& club);

std::vector<std::string> getTownsfolk(const Record& club);
std::vector<std::string> getFreeTownsfolk(GameServer& server);

}  // namespace TownClubs
