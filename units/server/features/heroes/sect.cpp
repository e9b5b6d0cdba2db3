// Written by CMake.
#include "server/features/heroes/sect/SectOperations.cpp"
#include "server/features/heroes/sect/SectShareOperations.cpp"
