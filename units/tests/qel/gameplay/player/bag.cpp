// Written by CMake.
#include "tests/qel/gameplay/player/bag/BagModelTest.cpp"
#include "tests/qel/gameplay/player/bag/BagTest.cpp"
