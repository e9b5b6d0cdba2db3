// Written by CMake.
#include "tests/qel/gameplay/lobby/news/NewsTest.cpp"
