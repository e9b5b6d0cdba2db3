// Written by CMake.
#include "tests/qel/gameplay/lobby/poster/PosterTest.cpp"
