// Written by CMake.
#include "src/qel/gameplay/clubs/clubWar/ClubWarModule.cpp"
#include "src/qel/gameplay/clubs/clubWar/controller/ClubWarSystem.cpp"
#include "src/qel/gameplay/clubs/clubWar/model/ClubWarModel.cpp"
