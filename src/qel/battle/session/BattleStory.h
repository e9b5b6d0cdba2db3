#pragma once

#include <string>
#include <vector>

class IRecordsProvider;

// Returns a battle's records in words, a line for each thing that a player would notice:
// "  12.35  H001 (left 4) uses S_H001_2 on M008 (right 2)".
std::vector<std::string> tellBattle(const IRecordsProvider& records);
