// Written by CMake.
#include "src/qel/rules/garageKit/BaseGarageKitSchool.cpp"
#include "src/qel/rules/garageKit/GarageKitBasicSkill.cpp"
#include "src/qel/rules/garageKit/GarageKitHero.cpp"
#include "src/qel/rules/garageKit/GarageKitLayer.cpp"
