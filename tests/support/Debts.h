#pragma once

#include <string>

class Record;

// Returns a line for each number below zero in the player's record, such as "bag.items.IR_Gold.count is -3", or "" if
// there is none. Times and ranks may be -1. Fields whose names end with "Change", and what the game keeps in
// "customData", aren't checked.
std::string findDebts(const Record& player);
