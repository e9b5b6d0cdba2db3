// Written by CMake.
#include "src/qel/gameplay/heroes/growth/GrowthModule.cpp"
#include "src/qel/gameplay/heroes/growth/GrowthSystem.cpp"
