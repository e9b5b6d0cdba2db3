// Written by CMake.
#include "src/qel/rules/equip/EquipGrowth.cpp"
#include "src/qel/rules/equip/EquipPrototype.cpp"
#include "src/qel/rules/equip/MagicRules.cpp"
