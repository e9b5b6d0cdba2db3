// Written by CMake.
#include "tests/qel/gameplay/events/miniGame/ArcadePiecesTest.cpp"
#include "tests/qel/gameplay/events/miniGame/ArcadeRoadTest.cpp"
#include "tests/qel/gameplay/events/miniGame/ArcadeServerTest.cpp"
