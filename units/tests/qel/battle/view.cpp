// Written by CMake.
#include "tests/qel/battle/view/BattlePiecesTest.cpp"
#include "tests/qel/battle/view/BattleScreenTest.cpp"
