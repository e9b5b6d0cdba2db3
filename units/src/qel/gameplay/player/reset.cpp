// Written by CMake.
#include "src/qel/gameplay/player/reset/ResetModule.cpp"
#include "src/qel/gameplay/player/reset/controller/ResetSystem.cpp"
