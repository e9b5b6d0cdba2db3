// Written by CMake.
#include "src/qel/battle/view/cards/BattleCardWidget.cpp"
#include "src/qel/battle/view/cards/BattleOpLayer.cpp"
#include "src/qel/battle/view/cards/EnergyBar.cpp"
#include "src/qel/battle/view/cards/HeroCardWidget.cpp"
#include "src/qel/battle/view/cards/RoleListWidget.cpp"
#include "src/qel/battle/view/cards/RolePlusWidget.cpp"
#include "src/qel/battle/view/cards/SkillCardWidget.cpp"
