// Written by CMake.
#include "src/qel/gameplay/shared/battle/BattleGate.cpp"
#include "src/qel/gameplay/shared/battle/BattleReplay.cpp"
#include "src/qel/gameplay/shared/battle/BattleReport.cpp"
#include "src/qel/gameplay/shared/battle/BattleResultMediator.cpp"
#include "src/qel/gameplay/shared/battle/BattleRoad.cpp"
#include "src/qel/gameplay/shared/battle/ModeBattle.cpp"
