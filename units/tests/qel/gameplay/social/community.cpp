// Written by CMake.
#include "tests/qel/gameplay/social/community/CommunityTest.cpp"
