#pragma once

#include "qel/rules/recruit/DrawRules.h"
#include "server/core/Call.h"

class RunningActivity;

// What draws from the standard pools and from those of events have in common. `card` is a record of "DrawCard", a pool.
namespace Draws {

// Refuses a draw of fifty before the player has unlocked it, and any draw whose prizes might find no room.
void requireAllowed(const Record& player, const Value& card);

// Gives the player the drawn rewards and the card's `NormalReward`. The answer has one entry for each draw. If a reward
// came as something else, such as fragments, its entry keeps `type` and `code`, repeats the type in `sourceType`, and
// tells in `targetItemId` and `amount` what came.
Value give(Record& player, const Value& card, const Value& drawn);

// The following functions are for events. An event's pools are the ids in its setting `drawCardId`, counted from 0.

const Value& requireEventCard(const RunningActivity& event, int64_t position);
// Gives the player the day's free draw from the first pool.
void grantDailyDraw(RunningActivity& event);
// How coupons pay for a draw: not at all, only if there are enough for all of it, or as far as they go.
enum class Coupons { kUnused, kWholeOnly, kToppedUp };
void payInEvent(RunningActivity& event, int64_t position, Coupons coupons);

}  // namespace Draws
