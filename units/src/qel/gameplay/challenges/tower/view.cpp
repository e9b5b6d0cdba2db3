// Written by CMake.
#include "src/qel/gameplay/challenges/tower/view/TowerFloorCellWidget.cpp"
#include "src/qel/gameplay/challenges/tower/view/TowerMainMediator.cpp"
#include "src/qel/gameplay/challenges/tower/view/TowerShaftWidget.cpp"
#include "src/qel/gameplay/challenges/tower/view/TowerViewConfig.cpp"
