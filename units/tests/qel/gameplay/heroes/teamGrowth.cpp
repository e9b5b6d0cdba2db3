// Written by CMake.
#include "tests/qel/gameplay/heroes/teamGrowth/HeritageTest.cpp"
#include "tests/qel/gameplay/heroes/teamGrowth/ImprintTest.cpp"
#include "tests/qel/gameplay/heroes/teamGrowth/LeagueTest.cpp"
#include "tests/qel/gameplay/heroes/teamGrowth/SectTest.cpp"
