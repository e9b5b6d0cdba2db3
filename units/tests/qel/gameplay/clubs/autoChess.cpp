// Written by CMake.
#include "tests/qel/gameplay/clubs/autoChess/AutoChessGuideTest.cpp"
#include "tests/qel/gameplay/clubs/autoChess/AutoChessRunTest.cpp"
#include "tests/qel/gameplay/clubs/autoChess/BattleChessRoadTest.cpp"
#include "tests/qel/gameplay/clubs/autoChess/BattleChessServerTest.cpp"
#include "tests/qel/gameplay/clubs/autoChess/CardCollectionTest.cpp"
