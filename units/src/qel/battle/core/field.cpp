// Written by CMake.
#include "src/qel/battle/core/field/BattleEntity.cpp"
#include "src/qel/battle/core/field/BattleField.cpp"
#include "src/qel/battle/core/field/BattleFighter.cpp"
#include "src/qel/battle/core/field/FormationSystem.cpp"
#include "src/qel/battle/core/field/StatusComponent.cpp"
