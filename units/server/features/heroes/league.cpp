// Written by CMake.
#include "server/features/heroes/league/LeagueOperations.cpp"
