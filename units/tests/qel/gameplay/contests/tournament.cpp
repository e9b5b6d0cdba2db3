// Written by CMake.
#include "tests/qel/gameplay/contests/tournament/TournamentRoadTest.cpp"
#include "tests/qel/gameplay/contests/tournament/ZyvFightTest.cpp"
