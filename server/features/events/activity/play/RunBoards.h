#pragma once

#include "server/features/events/activity/RunningActivity.h"
#include "server/world/Board.h"
#include "server/world/BoardPrizes.h"
#include "server/world/Calendar.h"

// The leaderboards of events. Each run has a board of its own, with the run's number as the sub id.
namespace RunBoards {

inline Board of(const RunningActivity& activity, int type) {
  return {activity.player.getServer(), type, activity.getRun()};
}

// Returns what a townsman has earned in the run up to this hour. Only the run's first phase counts. The keenest earn
// `mostADay` each day.
int64_t getTownScore(std::string_view rid, std::string_view calendarId, int64_t now, int64_t mostADay);
// For `Board::kFill`. Does nothing if the board isn't that of the present run.
void fillWithTownsfolk(Board& board, std::string_view calendarId, int64_t mostADay);

// Returns a setting of an event's row, for code without a player's run at hand.
const Value& getSetting(std::string_view realId, std::string_view key);
// Pays the board by the `RankReward` of the event. `findReceivers` may decide who gets a row's letter.
void pay(Board board, std::string_view realId, const BoardPrizes::FindReceivers& findReceivers = {});

}  // namespace RunBoards
