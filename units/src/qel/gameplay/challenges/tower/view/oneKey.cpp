// Written by CMake.
#include "src/qel/gameplay/challenges/tower/view/oneKey/TowerOneKeyMediator.cpp"
#include "src/qel/gameplay/challenges/tower/view/oneKey/TowerOneKeyPages.cpp"
