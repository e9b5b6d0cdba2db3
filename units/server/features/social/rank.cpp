// Written by CMake.
#include "server/features/social/rank/RankOperations.cpp"
#include "server/features/social/rank/SchoolGoals.cpp"
#include "server/features/social/rank/StrengthBoardOperations.cpp"
