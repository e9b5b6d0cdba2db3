// Written by CMake.
#include "src/qel/rules/club/ClubArenaRules.cpp"
#include "src/qel/rules/club/ClubBossRules.cpp"
#include "src/qel/rules/club/ClubDravokRules.cpp"
#include "src/qel/rules/club/ClubRules.cpp"
#include "src/qel/rules/club/ClubWarRules.cpp"
