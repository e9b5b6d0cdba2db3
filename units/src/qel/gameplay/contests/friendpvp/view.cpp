// Written by CMake.
#include "src/qel/gameplay/contests/friendpvp/view/FriendPkPopups.cpp"
#include "src/qel/gameplay/contests/friendpvp/view/FriendPvpBattleEntry.cpp"
#include "src/qel/gameplay/contests/friendpvp/view/FriendPvpInviteListMediator.cpp"
#include "src/qel/gameplay/contests/friendpvp/view/FriendPvpMediator.cpp"
#include "src/qel/gameplay/contests/friendpvp/view/FriendPvpPopups.cpp"
