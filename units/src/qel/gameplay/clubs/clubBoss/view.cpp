// Written by CMake.
#include "src/qel/gameplay/clubs/clubBoss/view/ClubBossGetRewardMediator.cpp"
#include "src/qel/gameplay/clubs/clubBoss/view/ClubBossLook.cpp"
#include "src/qel/gameplay/clubs/clubBoss/view/ClubBossMediator.cpp"
#include "src/qel/gameplay/clubs/clubBoss/view/ClubBossPointDetailMediator.cpp"
#include "src/qel/gameplay/clubs/clubBoss/view/ClubBossResultMediator.cpp"
#include "src/qel/gameplay/clubs/clubBoss/view/ClubBossTeamMediator.cpp"
