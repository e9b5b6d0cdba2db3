// Written by CMake.
#include "tests/qel/gameplay/events/activity/ActivityTest.cpp"
