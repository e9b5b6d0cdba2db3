#pragma once

#include <string_view>

// Whether an effect for a row or a team ("FRONT", "TEAM5") reaches who stands at that position of such a team.
bool reachesPlace(std::string_view target, int position, std::string_view teamType);
