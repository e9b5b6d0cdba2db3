// Written by CMake.
#include "src/qel/gameplay/heroes/equip/view/up/EquipmentLevelUpMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/up/EquipmentStarUpMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/up/EquipmentStarUpSelectMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/up/EquipmentUpMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/up/EquipmentUpPage.cpp"
#include "src/qel/gameplay/heroes/equip/view/up/EquipmentUpSuccessMediator.cpp"
