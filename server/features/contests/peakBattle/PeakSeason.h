#pragma once

#include "server/world/Board.h"
#include "server/world/Calendar.h"

// A week of the peak battle, and a player's score in it. The score is in the player's "playerTopBattle".
namespace PeakSeason {

// Returns the present phase. On a Monday, that is the pause after the season that has just ended.
CalendarPhase now(const GameServer& server);
// Returns {startTime, endTime, nextStartTime}.
Value describe(const GameServer& server);
// The board of the people who have entered the season, and of the townsfolk.
Board openBoard(GameServer& server);

void enter(Record& player);
// Sets the player's score, which can't be below 0, with the tier and the place on the board that follow from it.
void setScore(Record& player, int64_t score);

// Called when time has passed for the player. For each season that has ended since, the score is halved. The privileges
// of the last season begin or end, and tasks start over.
void catchUp(Record& player);
void growTownsfolk(Board& board);
void settle(GameServer& server, const CalendarPhase& ended);

}  // namespace PeakSeason
