#pragma once

#include "server/core/Record.h"

// Where the adventure's output gathers: "saStages.timeRewards", item id to {itemId, amountlong: what it held at
// lastUpdatePassTs, saAdAmount: what an hour adds, endTime: when it is full, maxAmountlong: what it holds then}.
// It begins to fill with the first boss.
namespace AdventureBox {

bool isFilling(const Record& player);
int64_t getFilledSeconds(const Record& player);
// Keeps what has come until now; from here on his present output counts.
void renew(Record& player);
// As if it had been filling so much longer.
void hasten(Record& player, int64_t seconds);
// Gives what it held, as a list that is still to be paid, and begins anew.
Value empty(Record& player);

// What so long a time would bring him, as such a list.
Value listOutput(const Record& player, int64_t seconds);

}  // namespace AdventureBox
