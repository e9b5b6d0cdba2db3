// Written by CMake.
#include "tests/server/ladder/LadderRulesTest.cpp"
