// Written by CMake.
#include "src/qel/gameplay/heroes/equip/view/parts/EquipParts.cpp"
#include "src/qel/gameplay/heroes/equip/view/parts/EquipPiecePopup.cpp"
#include "src/qel/gameplay/heroes/equip/view/parts/EquipmentInfoWidget.cpp"
#include "src/qel/gameplay/heroes/equip/view/parts/EquipmentSkillWidget.cpp"
