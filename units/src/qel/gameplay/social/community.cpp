// Written by CMake.
#include "src/qel/gameplay/social/community/CommunityModule.cpp"
#include "src/qel/gameplay/social/community/controller/ZTOperationSystem.cpp"
