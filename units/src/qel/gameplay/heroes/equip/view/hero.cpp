// Written by CMake.
#include "src/qel/gameplay/heroes/equip/view/hero/EquipmentDetailMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/hero/EquipmentTab.cpp"
#include "src/qel/gameplay/heroes/equip/view/hero/RecommandEquipMediator.cpp"
