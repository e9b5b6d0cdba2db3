// Written by CMake.
#include "tests/qel/gameplay/contests/rtpvp/LadderTest.cpp"
#include "tests/qel/gameplay/contests/rtpvp/TwoGamesTest.cpp"
