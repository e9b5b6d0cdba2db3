// Written by CMake.
#include "tests/qel/gameplay/heroes/growth/GrowthRoadTest.cpp"
#include "tests/qel/gameplay/heroes/growth/RebirthTest.cpp"
