// Written by CMake.
#include "src/qel/gameplay/heroes/garageKit/GarageKitModule.cpp"
#include "src/qel/gameplay/heroes/garageKit/controller/GarageKitSystem.cpp"
