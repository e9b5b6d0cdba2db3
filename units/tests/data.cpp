// Written by CMake.
#include "tests/data/TablesTest.cpp"
