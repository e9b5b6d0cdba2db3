#pragma once

#include <string>

class Record;

// Whatever the player has less than nothing of, in his bag or in any feature's own purse: "bag.items.IR_Gold.count is
// -3". Empty when all is well.
std::string findDebts(const Record& player);
