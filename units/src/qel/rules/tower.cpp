// Written by CMake.
#include "src/qel/rules/tower/TowerRules.cpp"
