// Written by CMake.
#include "tests/qel/battle/core/guide/GuideBattleTest.cpp"
