// Written by CMake.
#include "src/qel/gameplay/challenges/tower/view/climb/TowerBoxMediator.cpp"
#include "src/qel/gameplay/challenges/tower/view/climb/TowerBuffMediators.cpp"
#include "src/qel/gameplay/challenges/tower/view/climb/TowerEnemyMediator.cpp"
#include "src/qel/gameplay/challenges/tower/view/climb/TowerHeroChoices.cpp"
#include "src/qel/gameplay/challenges/tower/view/climb/TowerParts.cpp"
#include "src/qel/gameplay/challenges/tower/view/climb/TowerResultMediators.cpp"
#include "src/qel/gameplay/challenges/tower/view/climb/TowerTeamMediator.cpp"
