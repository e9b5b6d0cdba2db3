// Written by CMake.
#include "src/qel/gameplay/challenges/teamBattle/TeamBattleModule.cpp"
#include "src/qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.cpp"
#include "src/qel/gameplay/challenges/teamBattle/model/TeamBattle.cpp"
#include "src/qel/gameplay/challenges/teamBattle/model/TeamBattleRecord.cpp"
