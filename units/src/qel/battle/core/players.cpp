// Written by CMake.
#include "src/qel/battle/core/players/BattleOperation.cpp"
#include "src/qel/battle/core/players/BattlePlayer.cpp"
#include "src/qel/battle/core/players/EnergyReservoir.cpp"
#include "src/qel/battle/core/players/HeroCardManager.cpp"
#include "src/qel/battle/core/players/InputManager.cpp"
#include "src/qel/battle/core/players/SkillCardWindow.cpp"
