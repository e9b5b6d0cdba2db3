// Written by CMake.
#include "server/features/clubs/clubDravok/ClubDravokOperations.cpp"
#include "server/features/clubs/clubDravok/ClubVault.cpp"
