// Written by CMake.
#include "src/qel/gameplay/clubs/club/bonus/ActivityClubTaskCellWidget.cpp"
#include "src/qel/gameplay/clubs/club/bonus/ClubBonusActivity.cpp"
#include "src/qel/gameplay/clubs/club/bonus/ClubBonusActivityMediator.cpp"
