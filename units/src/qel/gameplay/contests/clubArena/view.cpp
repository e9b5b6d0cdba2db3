// Written by CMake.
#include "src/qel/gameplay/contests/clubArena/view/ClubArenaHint.cpp"
#include "src/qel/gameplay/contests/clubArena/view/ClubArenaMediator.cpp"
#include "src/qel/gameplay/contests/clubArena/view/ClubArenaPanelsWidget.cpp"
#include "src/qel/gameplay/contests/clubArena/view/ClubArenaParts.cpp"
#include "src/qel/gameplay/contests/clubArena/view/ClubArenaRankWidget.cpp"
#include "src/qel/gameplay/contests/clubArena/view/ClubArenaRiseWidget.cpp"
#include "src/qel/gameplay/contests/clubArena/view/ClubArenaRivalsWidget.cpp"
