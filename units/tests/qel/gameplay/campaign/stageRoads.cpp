// Written by CMake.
#include "tests/qel/gameplay/campaign/stageRoads/AdventureTest.cpp"
#include "tests/qel/gameplay/campaign/stageRoads/HardStageTest.cpp"
