#pragma once

#include "server/core/Record.h"

// The box in which the items gather that the adventure's beaten bosses earn by the hour. It begins to fill when the
// first boss is beaten. Its contents are in "saStages.timeRewards": item id to {itemId, amountlong: the amount at the
// time lastUpdatePassTs, saAdAmount: what an hour adds, endTime: when the box is full, maxAmountlong: the amount at
// endTime}.
namespace AdventureBox {

bool isFilling(const Record& player);
int64_t getFilledSeconds(const Record& player);
// Adds what has gathered until now to the contents. From now on the player's present output counts.
void renew(Record& player);
// Adds what the box would gather in that many seconds, and makes it full that much sooner.
void hasten(Record& player, int64_t seconds);
// Takes all whole items out of the box, and lets it fill anew. Returns them as a list of rewards, which the caller must
// pay.
Value empty(Record& player);

// Returns what the player's output brings in that many seconds, as a list of rewards.
Value listOutput(const Record& player, int64_t seconds);

}  // namespace AdventureBox
