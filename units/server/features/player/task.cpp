// Written by CMake.
#include "server/features/player/task/TaskOperations.cpp"
