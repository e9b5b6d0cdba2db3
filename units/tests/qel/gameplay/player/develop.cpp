// Written by CMake.
#include "tests/qel/gameplay/player/develop/LevelupTest.cpp"
#include "tests/qel/gameplay/player/develop/PlayerChangesTest.cpp"
