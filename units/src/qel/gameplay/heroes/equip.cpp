// Written by CMake.
#include "src/qel/gameplay/heroes/equip/EquipModule.cpp"
#include "src/qel/gameplay/heroes/equip/controller/EquipLookups.cpp"
#include "src/qel/gameplay/heroes/equip/controller/EquipRedPoints.cpp"
#include "src/qel/gameplay/heroes/equip/controller/EquipSystem.cpp"
#include "src/qel/gameplay/heroes/equip/model/EquipBag.cpp"
#include "src/qel/gameplay/heroes/equip/model/EquipItem.cpp"
#include "src/qel/gameplay/heroes/equip/model/HeroEquipList.cpp"
#include "src/qel/gameplay/heroes/equip/model/MagicEffects.cpp"
