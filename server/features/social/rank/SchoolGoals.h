#pragma once

#include "server/core/Record.h"
#include "server/world/Board.h"

// The goals of the school ranking, rows of "SchoolRankReward", and the players who have reached each of them first.
namespace SchoolGoals {

// Returns the goals of one board, the easiest first.
std::vector<Value> getOf(int rankType);
// Notes the player as one of the first who have reached the goals up to that score.
void noteScore(GameServer& server, int rankType, const std::string& rid, int64_t score);
// Calls `noteScore` for the first five players of a board. That makes up for features that write a board without
// calling `noteScore` themselves.
void noteBest(Board& board, int rankType);

// Returns who has reached the goal first, five players at most: [{playerId, finishTime}].
Value getFinishers(GameServer& server, const std::string& goalId);
// Returns the ids of all goals that somebody has reached.
Value getReached(GameServer& server);

}  // namespace SchoolGoals
