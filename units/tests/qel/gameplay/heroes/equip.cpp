// Written by CMake.
#include "tests/qel/gameplay/heroes/equip/EquipRoadTest.cpp"
#include "tests/qel/gameplay/heroes/equip/EquipRulesTest.cpp"
