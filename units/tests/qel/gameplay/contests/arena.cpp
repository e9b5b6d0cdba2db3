// Written by CMake.
#include "tests/qel/gameplay/contests/arena/ArenaTest.cpp"
