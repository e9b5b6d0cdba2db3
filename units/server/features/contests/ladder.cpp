// Written by CMake.
#include "server/features/contests/ladder/Ladder.cpp"
#include "server/features/contests/ladder/LadderDraft.cpp"
#include "server/features/contests/ladder/LadderOperations.cpp"
#include "server/features/contests/ladder/LadderQueue.cpp"
#include "server/features/contests/ladder/LadderStanding.cpp"
