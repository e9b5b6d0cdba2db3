// Written by CMake.
#include "src/qel/gameplay/challenges/tower/TowerModule.cpp"
#include "src/qel/gameplay/challenges/tower/controller/TowerBattles.cpp"
#include "src/qel/gameplay/challenges/tower/controller/TowerRequests.cpp"
#include "src/qel/gameplay/challenges/tower/controller/TowerSystem.cpp"
#include "src/qel/gameplay/challenges/tower/model/TowerModel.cpp"
#include "src/qel/gameplay/challenges/tower/model/TowerStage.cpp"
