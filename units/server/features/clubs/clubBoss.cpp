// Written by CMake.
#include "server/features/clubs/clubBoss/BossChain.cpp"
#include "server/features/clubs/clubBoss/ClubBossFightOperations.cpp"
#include "server/features/clubs/clubBoss/ClubBossLedger.cpp"
#include "server/features/clubs/clubBoss/ClubBossOperations.cpp"
