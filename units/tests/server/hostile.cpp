// Written by CMake.
#include "tests/server/hostile/LoadTest.cpp"
