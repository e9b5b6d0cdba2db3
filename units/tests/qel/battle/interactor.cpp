// Written by CMake.
#include "tests/qel/battle/interactor/RTPVPBattleDirectorTest.cpp"
#include "tests/qel/battle/interactor/RealTimeBattleTest.cpp"
