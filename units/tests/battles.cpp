// Written by CMake.
#include "tests/battles/RecordedBattlesTest.cpp"
