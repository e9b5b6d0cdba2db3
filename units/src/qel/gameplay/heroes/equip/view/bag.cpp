// Written by CMake.
#include "src/qel/gameplay/heroes/equip/view/bag/EquipmentBagMainMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/bag/EquipmentBagMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/bag/EquipmentComposeMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/bag/EquipmentDecomposeBatchMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/bag/EquipmentDecomposeTipsMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/bag/EquipmentMagicBadgeBagMediator.cpp"
