// Written by CMake.
#include "tests/qel/gameplay/contests/friendpvp/FriendPvpTest.cpp"
