#pragma once

#include "server/core/Record.h"

// The player's items and currencies: "bag.items", which maps item ids to {count, acquireTime}. `give` and `take` note
// what comes and goes as deeds. For rewards and prices from tables use `Payout`.
namespace Inventory {

int64_t count(const Record& player, std::string_view itemId);
void give(Record& player, std::string_view itemId, int64_t count);
// Refuses the request if the player has too little.
void take(Record& player, std::string_view itemId, int64_t count);

}  // namespace Inventory
