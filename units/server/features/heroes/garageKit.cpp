// Written by CMake.
#include "server/features/heroes/garageKit/GarageKitOperations.cpp"
