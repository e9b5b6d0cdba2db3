// Written by CMake.
#include "src/qel/gameplay/contests/friendpvp/FriendPvpModule.cpp"
#include "src/qel/gameplay/contests/friendpvp/controller/FriendPkSystem.cpp"
#include "src/qel/gameplay/contests/friendpvp/controller/FriendPvpSystem.cpp"
#include "src/qel/gameplay/contests/friendpvp/model/FriendPvp.cpp"
#include "src/qel/gameplay/contests/friendpvp/model/FriendPvpRecord.cpp"
