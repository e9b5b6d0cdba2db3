// Written by CMake.
#include "tests/qel/gameplay/contests/clubArena/ClubArenaRoadTest.cpp"
#include "tests/qel/gameplay/contests/clubArena/ClubArenaServerTest.cpp"
