// Written by CMake.
#include "tests/qel/gameplay/player/task/TaskTest.cpp"
