#pragma once

#include "qel/rules/recruit/DrawRules.h"
#include "server/core/Call.h"

class RunningActivity;

// What all draws share, standard pools and events. A `card` is a record of "DrawCard".
namespace Draws {

// Refuses a draw of fifty before its level, and one whose prizes might find no room.
void requireAllowed(const Record& player, const Value& card);

// Gives the drawn rewards and the card's `NormalReward`. The answer has one entry a draw. One that came as something
// else keeps its `type` and `code`, repeats the type in `sourceType`, and tells in `targetItemId` and `amount` what
// came.
Value give(Record& player, const Value& card, const Value& drawn);

// Events: their pools are the ids in the setting `drawCardId`, counted from 0.

const Value& requireEventCard(const RunningActivity& event, int64_t position);
// The first pool has a free draw each day.
void grantDailyDraw(RunningActivity& event);
enum class Coupons { kUnused, kWholeOnly, kToppedUp };
void payInEvent(RunningActivity& event, int64_t position, Coupons coupons);

}  // namespace Draws
