// Written by CMake.
#include "src/qel/gameplay/clubs/autoChess/view/table/CardGridWidget.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/table/CardMotions.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/table/ChessBondsWidget.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/table/ChessFaces.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/table/ChessShopButtonsWidget.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/table/ChessSlotsWidget.cpp"
