#pragma once

#include "server/features/challenges/tower/TowerClimber.h"
#include "server/world/Board.h"

// The leaderboards of the tower: one for today's scores, and for each phase one of players and one of clubs, by what
// the phase counts (`TowerPhase::Goal`). The boards of a phase have its start time as sub id, and are cleared at the
// end of the season.
namespace TowerBoards {

inline constexpr int kPlayers = 1401, kClubs = 1402;

Board ofPlayers(GameServer& server, const TowerPhase& phase);
Board ofClubs(GameServer& server, const TowerPhase& phase);
// Puts the player on the leaderboards, with today's score and with `count` in the present phase.
void enter(const TowerClimber& climber, int64_t count);
// Sets the club's count to the sum of its present members' counts.
void recountClub(const Record& club, const TowerPhase& phase);
// Returns {lb, pr, total}, as `Board::describePage` does. Each row also has `clubName`, `president` and `playerNum`.
Value describeClubPage(const Record& reader, const TowerPhase& phase, int64_t first, int64_t last);

// These three functions write onto a board what the townsfolk have reached by now.
void fillToday(Board& board);
void fillPlayers(Board& board);
void fillClubs(Board& board);

// Sends the rewards of an ended phase by mail to all people who have a count. Where clubs are ranked, the place of a
// player's club decides.
void pay(GameServer& server, const TowerPhase& ended);

}  // namespace TowerBoards
