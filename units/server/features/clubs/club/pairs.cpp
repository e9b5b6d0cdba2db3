// Written by CMake.
#include "server/features/clubs/club/pairs/ClubPairs.cpp"
