// Written by CMake.
#include "src/qel/gameplay/contests/clubArena/view/screens/ClubArenaEmbattleMediator.cpp"
#include "src/qel/gameplay/contests/clubArena/view/screens/ClubArenaRankMediator.cpp"
#include "src/qel/gameplay/contests/clubArena/view/screens/ClubArenaReportMediator.cpp"
#include "src/qel/gameplay/contests/clubArena/view/screens/ClubArenaResultMediator.cpp"
#include "src/qel/gameplay/contests/clubArena/view/screens/ClubArenaRuleMediators.cpp"
