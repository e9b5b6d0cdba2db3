// Written by CMake.
#include "src/qel/gameplay/events/miniGame/model/proposal/ProposalController.cpp"
#include "src/qel/gameplay/events/miniGame/model/proposal/ProposalEnemy.cpp"
#include "src/qel/gameplay/events/miniGame/model/proposal/ProposalEnemyFactory.cpp"
#include "src/qel/gameplay/events/miniGame/model/proposal/ProposalEnemyGroup.cpp"
