// Written by CMake.
#include "src/qel/gameplay/clubs/clubWar/view/ClubWarFortMediator.cpp"
#include "src/qel/gameplay/clubs/clubWar/view/ClubWarMediator.cpp"
#include "src/qel/gameplay/clubs/clubWar/view/ClubWarRankMediator.cpp"
#include "src/qel/gameplay/clubs/clubWar/view/ClubWarResultMediator.cpp"
#include "src/qel/gameplay/clubs/clubWar/view/ClubWarTeamMediator.cpp"
