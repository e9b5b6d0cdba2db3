// Written by CMake.
#include "tests/qel/gameplay/contests/wof/WorldMapServerTest.cpp"
#include "tests/qel/gameplay/contests/wof/WorldMapTest.cpp"
