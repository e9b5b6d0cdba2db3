// Written by CMake.
#include "src/qel/gameplay/contests/peakBattle/view/PeakBattleMainMediator.cpp"
#include "src/qel/gameplay/contests/peakBattle/view/PeakBattleParts.cpp"
#include "src/qel/gameplay/contests/peakBattle/view/PeakBattlePopups.cpp"
#include "src/qel/gameplay/contests/peakBattle/view/PeakBattleRankUpMediator.cpp"
#include "src/qel/gameplay/contests/peakBattle/view/PeakBattleResultMediator.cpp"
#include "src/qel/gameplay/contests/peakBattle/view/PeakBattleTeamMediator.cpp"
