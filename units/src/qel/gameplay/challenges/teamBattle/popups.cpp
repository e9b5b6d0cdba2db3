// Written by CMake.
#include "src/qel/gameplay/challenges/teamBattle/popups/TeamBattleBuffMediator.cpp"
#include "src/qel/gameplay/challenges/teamBattle/popups/TeamBattleHeroMediator.cpp"
#include "src/qel/gameplay/challenges/teamBattle/popups/TeamBattleInviteMediator.cpp"
#include "src/qel/gameplay/challenges/teamBattle/popups/TeamBattleWinMediator.cpp"
