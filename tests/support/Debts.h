#pragma once

#include <string>

class Record;

// Returns what the player has a negative amount of, in the bag or in any feature's own purse. Each is a line such as
// "bag.items.IR_Gold.count is -3". Returns "" if there is nothing.
std::string findDebts(const Record& player);
