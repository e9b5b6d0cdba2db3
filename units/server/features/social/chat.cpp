// Written by CMake.
#include "server/features/social/chat/ChallengeOperations.cpp"
#include "server/features/social/chat/ChatOperations.cpp"
#include "server/features/social/chat/ChatRooms.cpp"
#include "server/features/social/chat/RedPacketOperations.cpp"
#include "server/features/social/chat/TownTalkOperations.cpp"
