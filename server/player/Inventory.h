#pragma once

#include "server/core/Record.h"

// The player's items and currencies: "bag.items", entry id to {count, acquireTime}. Each one that comes or goes is
// noted as a deed. Rewards and prices from tables go through `Payout`.
namespace Inventory {

int64_t count(const Record& player, std::string_view itemId);
void give(Record& player, std::string_view itemId, int64_t count);
// Refuses the call when there is too little.
void take(Record& player, std::string_view itemId, int64_t count);

}  // namespace Inventory
