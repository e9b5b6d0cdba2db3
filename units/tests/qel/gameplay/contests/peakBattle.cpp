// Written by CMake.
#include "tests/qel/gameplay/contests/peakBattle/PeakBattleRoadTest.cpp"
#include "tests/qel/gameplay/contests/peakBattle/PeakBattleServerTest.cpp"
