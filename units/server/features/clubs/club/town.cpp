// Written by CMake.
#include "server/features/clubs/club/town/TownClubs.cpp"
