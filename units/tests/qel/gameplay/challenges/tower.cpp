// Written by CMake.
#include "tests/qel/gameplay/challenges/tower/TowerRoadTest.cpp"
#include "tests/qel/gameplay/challenges/tower/TowerRulesTest.cpp"
