// Written by CMake.
#include "src/qel/battle/core/BattleSetup.cpp"
#include "src/qel/battle/core/BattleSimulator.cpp"
