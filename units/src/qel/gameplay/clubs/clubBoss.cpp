// Written by CMake.
#include "src/qel/gameplay/clubs/clubBoss/ClubBossModule.cpp"
#include "src/qel/gameplay/clubs/clubBoss/controller/ClubBossBattle.cpp"
#include "src/qel/gameplay/clubs/clubBoss/controller/ClubBossRequests.cpp"
#include "src/qel/gameplay/clubs/clubBoss/controller/ClubBossSystem.cpp"
#include "src/qel/gameplay/clubs/clubBoss/model/ClubBoss.cpp"
