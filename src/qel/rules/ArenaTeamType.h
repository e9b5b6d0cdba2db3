#pragma once

#include <cstddef>

enum class ArenaTeamType { kAttack = 1, kDefense = 2 };
// The number of teams on each side in a season of three teams.
inline constexpr size_t ArenaTeamCapacity = 3;
