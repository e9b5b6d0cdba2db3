// Written by CMake.
#include "tests/qel/battle/session/PlayerBuilderTest.cpp"
#include "tests/qel/battle/session/RandomBattlesTest.cpp"
#include "tests/qel/battle/session/StageBattleTest.cpp"
