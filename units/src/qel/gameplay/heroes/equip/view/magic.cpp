// Written by CMake.
#include "src/qel/gameplay/heroes/equip/view/magic/EquipmentMagicAttrResultMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/magic/EquipmentMagicBadgeFilterWidget.cpp"
#include "src/qel/gameplay/heroes/equip/view/magic/EquipmentMagicBadgeListMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/magic/EquipmentMagicMediator.cpp"
#include "src/qel/gameplay/heroes/equip/view/magic/MagicReveal.cpp"
