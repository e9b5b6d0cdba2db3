// Written by CMake.
#include "src/qel/gameplay/contests/peakBattle/PeakBattleModule.cpp"
#include "src/qel/gameplay/contests/peakBattle/controller/PeakBattleFights.cpp"
#include "src/qel/gameplay/contests/peakBattle/controller/PeakBattleSystem.cpp"
#include "src/qel/gameplay/contests/peakBattle/model/PeakBattle.cpp"
