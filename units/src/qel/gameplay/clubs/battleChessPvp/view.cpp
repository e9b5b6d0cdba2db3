// Written by CMake.
#include "src/qel/gameplay/clubs/battleChessPvp/view/BattleChessLooks.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/view/BattleChessPvpLoadingMediator.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/view/BattleChessPvpMainMediator.cpp"
