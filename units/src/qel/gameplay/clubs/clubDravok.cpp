// Written by CMake.
#include "src/qel/gameplay/clubs/clubDravok/ClubDravokModule.cpp"
#include "src/qel/gameplay/clubs/clubDravok/controller/ClubDravokSystem.cpp"
#include "src/qel/gameplay/clubs/clubDravok/model/ClubDravokRankRecord.cpp"
#include "src/qel/gameplay/clubs/clubDravok/model/Gems.cpp"
