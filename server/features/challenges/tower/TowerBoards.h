#pragma once

#include "server/features/challenges/tower/TowerClimber.h"
#include "server/world/Board.h"

// The tower's leaderboards: today's score, and for each phase its count, by player and by club. A phase's boards have
// its first second as their sub id, and go with the end of its season.
namespace TowerBoards {

inline constexpr int kPlayers = 1401, kClubs = 1402;

Board ofPlayers(GameServer& server, const TowerPhase& phase);
Board ofClubs(GameServer& server, const TowerPhase& phase);
// Where he stands now, with this count in the phase.
void enter(const TowerClimber& climber, int64_t count);
// A club's count is that of whoever is in it now.
void recountClub(const Record& club, const TowerPhase& phase);
// {lb, pr, total}, each row with `president` and `playerNum`.
Value describeClubPage(const Record& reader, const TowerPhase& phase, int64_t first, int64_t last);

// What the townsfolk have reached by now.
void fillToday(Board& board);
void fillPlayers(Board& board);
void fillClubs(Board& board);

// By mail, to the people who have a count; in a phase of clubs by their club's place.
void pay(GameServer& server, const TowerPhase& ended);

}  // namespace TowerBoards
