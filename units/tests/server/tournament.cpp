// Written by CMake.
#include "tests/server/tournament/HeatRulesTest.cpp"
#include "tests/server/tournament/TournamentTest.cpp"
