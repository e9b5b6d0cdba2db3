// Written by CMake.
#include "src/qel/battle/core/buffs/BuffEffect.cpp"
#include "src/qel/battle/core/buffs/BuffSystem.cpp"
