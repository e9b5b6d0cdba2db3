// Written by CMake.
#include "tests/qel/gameplay/lobby/home/HomeTest.cpp"
