// Written by CMake.
#include "server/features/clubs/battleChess/BattleChessMatches.cpp"
#include "server/features/clubs/battleChess/BattleChessOperations.cpp"
#include "server/features/clubs/battleChess/BattleChessRoom.cpp"
#include "server/features/clubs/battleChess/BattleChessSeason.cpp"
