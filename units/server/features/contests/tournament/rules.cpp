// Written by CMake.
#include "server/features/contests/tournament/rules/HeatDraw.cpp"
#include "server/features/contests/tournament/rules/HeatSchedule.cpp"
#include "server/features/contests/tournament/rules/HeatTeams.cpp"
