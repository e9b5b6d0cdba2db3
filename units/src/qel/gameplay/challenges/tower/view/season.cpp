// Written by CMake.
#include "src/qel/gameplay/challenges/tower/view/season/TowerAchievementMediator.cpp"
#include "src/qel/gameplay/challenges/tower/view/season/TowerRankMediators.cpp"
#include "src/qel/gameplay/challenges/tower/view/season/TowerSeasonMediators.cpp"
