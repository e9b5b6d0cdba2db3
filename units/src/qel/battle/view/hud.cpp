// Written by CMake.
#include "src/qel/battle/view/hud/BattleAnnouncer.cpp"
#include "src/qel/battle/view/hud/BattleMenu.cpp"
#include "src/qel/battle/view/hud/RoleTip.cpp"
#include "src/qel/battle/view/hud/TeamInfoWidget.cpp"
