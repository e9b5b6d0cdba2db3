#pragma once

#include <cstddef>

enum class ArenaTeamType { kAttack = 1, kDefense = 2 };
// Teams a side in a triple season.
inline constexpr size_t ArenaTeamCapacity = 3;
