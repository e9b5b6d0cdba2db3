// Written by CMake.
#include "server/features/player/world/WorldOperations.cpp"
