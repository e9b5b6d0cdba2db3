// Written by CMake.
#include "src/qel/battle/core/logic/BaseBattleLogic.cpp"
#include "src/qel/battle/core/logic/BattleReferee.cpp"
#include "src/qel/battle/core/logic/CommonBattleLogic.cpp"
