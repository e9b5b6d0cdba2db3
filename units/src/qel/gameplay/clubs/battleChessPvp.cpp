// Written by CMake.
#include "src/qel/gameplay/clubs/battleChessPvp/BattleChessPvpModule.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/controller/BattleChessRTPVPController.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/model/BattleChessPvp.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/model/BattleChessTable.cpp"
