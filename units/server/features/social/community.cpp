// Written by CMake.
#include "server/features/social/community/CommunityOperations.cpp"
