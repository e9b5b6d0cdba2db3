// Written by CMake.
#include "server/features/contests/tournament/Heat.cpp"
#include "server/features/contests/tournament/HeatPrizes.cpp"
#include "server/features/contests/tournament/HeatView.cpp"
#include "server/features/contests/tournament/Heats.cpp"
#include "server/features/contests/tournament/TournamentOperations.cpp"
