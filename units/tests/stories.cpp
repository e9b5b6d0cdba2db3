// Written by CMake.
#include "tests/stories/EveryStoryTest.cpp"
