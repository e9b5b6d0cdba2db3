// Written by CMake.
#include "tests/qel/gameplay/campaign/eventPoint/EventPointTest.cpp"
