// Written by CMake.
#include "tests/qel/gameplay/player/customdata/CustomDataTest.cpp"
