// Written by CMake.
#include "server/features/contests/friendPvp/FriendRoom.cpp"
#include "server/features/contests/friendPvp/FriendRoomOperations.cpp"
#include "server/features/contests/friendPvp/SparringOperations.cpp"
