// Written by CMake.
#include "tests/qel/gameplay/shared/BattleRoadTest.cpp"
#include "tests/qel/gameplay/shared/SharedScreensTest.cpp"
