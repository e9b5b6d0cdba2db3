#pragma once

#include "server/world/Board.h"
#include "server/world/Calendar.h"

// A week of the peak battle, and a player's score in it: "playerTopBattle".
namespace PeakSeason {

// On a Monday the one that has just ended.
CalendarPhase now(const GameServer& server);
// {startTime, endTime, nextStartTime}
Value describe(const GameServer& server);
// Those who have entered the season, and the townsfolk.
Board openBoard(GameServer& server);

void enter(Record& player);
// Never below 0. His tier and his place follow.
void setScore(Record& player, int64_t score);

// For each season that has ended since: the score is halved. Privileges end or begin, tasks begin anew.
void catchUp(Record& player);
void growTownsfolk(Board& board);
void settle(GameServer& server, const CalendarPhase& ended);

}  // namespace PeakSeason
