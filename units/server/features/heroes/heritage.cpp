// Written by CMake.
#include "server/features/heroes/heritage/Heritage.cpp"
#include "server/features/heroes/heritage/HeritageOperations.cpp"
#include "server/features/heroes/heritage/HeritageShareOperations.cpp"
