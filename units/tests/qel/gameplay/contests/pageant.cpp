// Written by CMake.
#include "tests/qel/gameplay/contests/pageant/PageantTest.cpp"
