// Written by CMake.
#include "tests/qel/gameplay/lobby/strong/StrongTest.cpp"
