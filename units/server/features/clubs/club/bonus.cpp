// Written by CMake.
#include "server/features/clubs/club/bonus/ClubBonusOperations.cpp"
