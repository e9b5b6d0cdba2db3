// Written by CMake.
#include "src/qel/gameplay/social/friend/FriendModule.cpp"
#include "src/qel/gameplay/social/friend/controller/FriendSystem.cpp"
#include "src/qel/gameplay/social/friend/model/FriendModel.cpp"
