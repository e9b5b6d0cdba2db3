#pragma once

#include "server/core/Record.h"

// The player's items and currencies: "bag.items", entry id to {count, acquireTime}.
namespace Inventory {

int64_t count(const Record& player, std::string_view itemId);
void give(Record& player, std::string_view itemId, int64_t count, int64_t now);
// A list of {code or id, amount}, as tables hold it. Gives it back, for the answer.
const Value& give(Record& player, const Value& rewards, int64_t now);
// Refuses the call when there is too little.
void take(Record& player, std::string_view itemId, int64_t count);

}  // namespace Inventory
