// Written by CMake.
#include "src/qel/gameplay/lobby/guide/GuideModule.cpp"
#include "src/qel/gameplay/lobby/guide/controller/GuideSystem.cpp"
