// Written by CMake.
#include "server/features/contests/arena/ArenaAnswers.cpp"
#include "server/features/contests/arena/ArenaFightOperations.cpp"
#include "server/features/contests/arena/ArenaFights.cpp"
#include "server/features/contests/arena/ArenaLadder.cpp"
#include "server/features/contests/arena/ArenaOperations.cpp"
#include "server/features/contests/arena/ArenaRewardOperations.cpp"
#include "server/features/contests/arena/ArenaSeasonOperations.cpp"
#include "server/features/contests/arena/ArenaTeams.cpp"
