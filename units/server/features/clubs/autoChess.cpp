// Written by CMake.
#include "server/features/clubs/autoChess/AutoChessRunOperations.cpp"
#include "server/features/clubs/autoChess/CardLibraryOperations.cpp"
