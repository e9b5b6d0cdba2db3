// Written by CMake.
#include "src/qel/gameplay/clubs/autoChess/view/run/BattleChessFightMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/run/BattleChessReadyMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/run/ChessFlopWidget.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/run/ChessHandWidget.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/run/ChessShopWidget.cpp"
