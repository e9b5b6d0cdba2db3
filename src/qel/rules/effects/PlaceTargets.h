#pragma once

#include <string_view>

// True if an effect for a row or a team ("FRONT", "TEAM5") reaches the hero at that position of a team of that type.
// False at position 0, which is in no team.
bool reachesPlace(std::string_view target, int position, std::string_view teamType);
