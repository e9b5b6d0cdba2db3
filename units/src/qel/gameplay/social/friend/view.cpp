// Written by CMake.
#include "src/qel/gameplay/social/friend/view/FriendApplyMediator.cpp"
#include "src/qel/gameplay/social/friend/view/FriendBlackListMediator.cpp"
#include "src/qel/gameplay/social/friend/view/FriendFindMediator.cpp"
#include "src/qel/gameplay/social/friend/view/FriendListMediator.cpp"
#include "src/qel/gameplay/social/friend/view/FriendMainMediator.cpp"
#include "src/qel/gameplay/social/friend/view/FriendRow.cpp"
#include "src/qel/gameplay/social/friend/view/FriendTabMediator.cpp"
