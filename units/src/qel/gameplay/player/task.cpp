// Written by CMake.
#include "src/qel/gameplay/player/task/TaskModule.cpp"
#include "src/qel/gameplay/player/task/controller/TaskSystem.cpp"
#include "src/qel/gameplay/player/task/model/Condition.cpp"
#include "src/qel/gameplay/player/task/model/TaskListModel.cpp"
