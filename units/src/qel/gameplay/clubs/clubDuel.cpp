// Written by CMake.
#include "src/qel/gameplay/clubs/clubDuel/ClubDuelModule.cpp"
#include "src/qel/gameplay/clubs/clubDuel/controller/ClubDuelSystem.cpp"
#include "src/qel/gameplay/clubs/clubDuel/model/ClubDuelMainData.cpp"
#include "src/qel/gameplay/clubs/clubDuel/model/ClubDuelModel.cpp"
