// Written by CMake.
#include "src/qel/gameplay/lobby/home/view/HomeEntriesWidget.cpp"
#include "src/qel/gameplay/lobby/home/view/HomeMediator.cpp"
#include "src/qel/gameplay/lobby/home/view/NewSystemMediator.cpp"
