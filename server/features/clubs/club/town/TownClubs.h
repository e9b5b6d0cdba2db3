#pragma once

#include <string>
#include <vector>

#include "server/core/Record.h"

class Board;

// The townsfolk's part in clubs, their own dozen (data/server/townClubs.json) and those of people.
namespace TownClubs {

// Gives the dozen their officers, levels and rules, once.
void open(GameServer& server);
void fillBoard(Board& board);
void seatVeteran(Record& veteran);

// Books what they did on the days since the club was last read: most donate, and one applies to a person's club. Those
// who lead one themselves make hard-working people elites.
void catchUp(Record& club);
// One of their clubs, which suits a person without any, asks him to join.
void inviteSeeker(const Record& player);

// Each some seconds later, through the same request as a person's. Only a townsman who is president accepts.
void answerApplication(const Record& club, const std::string& rid);
void answerInvitation(const Record& club, const std::string& rid);
void answerRecruitLine(const Record& club);

std::vector<std::string> getTownsfolk(const Record& club);
std::vector<std::string> getFreeTownsfolk(GameServer& server);

}  // namespace TownClubs
