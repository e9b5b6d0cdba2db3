// Written by CMake.
#include "src/qel/gameplay/clubs/autoChess/view/AutoChessChallengeMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/AutoChessRankMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/AutoChessRewardTipsMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/BattleChessBuyCardTipMediator.cpp"
#include "src/qel/gameplay/clubs/autoChess/view/ChessHelp.cpp"
