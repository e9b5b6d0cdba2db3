#pragma once

#include "server/features/events/activity/RunningActivity.h"
#include "server/world/Board.h"
#include "server/world/BoardPrizes.h"
#include "server/world/Calendar.h"

// The leaderboards of events. Each run has its own, with the run's number as the sub id.
namespace RunBoards {

inline Board of(const RunningActivity& activity, int type) {
  return {activity.player.getServer(), type, activity.getRun()};
}

// What one of the townsfolk has earned in the run by this hour; the keenest earn `mostADay`. Only the run's first phase
// counts.
int64_t getTownScore(std::string_view rid, std::string_view calendarId, int64_t now, int64_t mostADay);
// For `Board::kFill`. Passes over a board that isn't the present run's.
void fillWithTownsfolk(Board& board, std::string_view calendarId, int64_t mostADay);

// A setting of an event's row, where no player's run is at hand.
const Value& getSetting(std::string_view realId, std::string_view key);
// By the `RankReward` of that event.
void pay(Board board, std::string_view realId, const BoardPrizes::FindReceivers& findReceivers = {});

}  // namespace RunBoards
