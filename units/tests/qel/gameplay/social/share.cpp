// Written by CMake.
#include "tests/qel/gameplay/social/share/ShareTest.cpp"
