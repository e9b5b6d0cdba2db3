#pragma once

#include "server/core/Record.h"

// The play money with which a person pays his orders: pocket money, more of it each Monday. What he doesn't spend is
// kept.
namespace Purse {

int64_t getCents(const Record& player);
// Refuses when he has less.
void pay(Record& player, std::string_view payId);

}  // namespace Purse
