// Written by CMake.
#include "server/features/heroes/team/TeamOperations.cpp"
