#pragma once

#include "server/core/Record.h"

// The play money with which a player pays for orders. It grows by some pocket money each Monday, and what isn't spent
// is kept.
namespace Purse {

int64_t getCents(const Record& player);
// Takes the price of a record of "Pay". Refuses the request if the purse holds less.
void pay(Record& player, std::string_view payId);

}  // namespace Purse
