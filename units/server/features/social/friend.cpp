// Written by CMake.
#include "server/features/social/friend/FriendOperations.cpp"
#include "server/features/social/friend/Friends.cpp"
