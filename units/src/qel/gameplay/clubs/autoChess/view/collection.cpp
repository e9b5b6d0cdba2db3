// Written by CMake.
#include "src/qel/gameplay/clubs/autoChess/view/collection/AutoChessCardListMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/collection/AutoChessCollectionMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/collection/AutoChessComposeCheckMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/collection/AutoChessComposeMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/collection/AutoChessComposePopupMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/collection/CardFigures.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/collection/ComposePanelWidget.cpp"
