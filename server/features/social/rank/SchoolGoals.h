#pragma once

#include "server/core/Record.h"
#include "server/world/Board.h"

// The goals of the school ranking, rows of "SchoolRankReward": who reached each first.
namespace SchoolGoals {

// The records of one board, the easiest first.
std::vector<Value> getOf(int rankType);
void noteScore(GameServer& server, int rankType, const std::string& rid, int64_t score);
// For boards that other features write.
void noteBest(Board& board, int rankType);

// [{playerId, finishTime}], five at most.
Value getFinishers(GameServer& server, const std::string& goalId);
// The ids of all that anybody has reached.
Value getReached(GameServer& server);

}  // namespace SchoolGoals
