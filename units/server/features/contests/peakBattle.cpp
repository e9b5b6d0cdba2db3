// Written by CMake.
#include "server/features/contests/peakBattle/PeakBattleOperations.cpp"
#include "server/features/contests/peakBattle/PeakRivals.cpp"
#include "server/features/contests/peakBattle/PeakSeason.cpp"
