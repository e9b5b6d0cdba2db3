// Written by CMake.
#include "src/qel/gameplay/clubs/autoChess/AutoChessModule.cpp"
#include "src/qel/gameplay/clubs/autoChess/controller/AutoChessSystem.cpp"
#include "src/qel/gameplay/clubs/autoChess/model/AutoChess.cpp"
#include "src/qel/gameplay/clubs/autoChess/model/AutoChessFight.cpp"
#include "src/qel/gameplay/clubs/autoChess/model/AutoChessRankList.cpp"
#include "src/qel/gameplay/clubs/autoChess/model/CardEntry.cpp"
