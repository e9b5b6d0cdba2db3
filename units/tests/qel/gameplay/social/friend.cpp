// Written by CMake.
#include "tests/qel/gameplay/social/friend/FriendTest.cpp"
