// Written by CMake.
#include "server/features/heroes/equip/EquipBagOperations.cpp"
#include "server/features/heroes/equip/EquipOperations.cpp"
#include "server/features/heroes/equip/EquipShareOperations.cpp"
#include "server/features/heroes/equip/Equips.cpp"
#include "server/features/heroes/equip/MagicOperations.cpp"
