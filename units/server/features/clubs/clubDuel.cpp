// Written by CMake.
#include "server/features/clubs/clubDuel/ClubDuel.cpp"
#include "server/features/clubs/clubDuel/ClubDuelOperations.cpp"
