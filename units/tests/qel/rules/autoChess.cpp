// Written by CMake.
#include "tests/qel/rules/autoChess/ChessRulesTest.cpp"
