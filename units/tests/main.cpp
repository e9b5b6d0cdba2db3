// Written by CMake.
#include "tests/main/ProgramTest.cpp"
