// Written by CMake.
#include "src/qel/gameplay/player/task/view/TaskBoxMediator.cpp"
#include "src/qel/gameplay/player/task/view/TaskMediator.cpp"
