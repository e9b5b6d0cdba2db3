// Written by CMake.
#include "tests/qel/gameplay/player/playerInfo/PlayerInfoTest.cpp"
