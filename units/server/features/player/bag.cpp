// Written by CMake.
#include "server/features/player/bag/BagOperations.cpp"
