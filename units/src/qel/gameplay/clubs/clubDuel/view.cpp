// Written by CMake.
#include "src/qel/gameplay/clubs/clubDuel/view/ClubDuelMediator.cpp"
#include "src/qel/gameplay/clubs/clubDuel/view/ClubDuelRankMediator.cpp"
#include "src/qel/gameplay/clubs/clubDuel/view/ClubDuelReportMediator.cpp"
