// Written by CMake.
#include "tests/house/NamesTest.cpp"
#include "tests/house/RoomsTest.cpp"
