// Written by CMake.
#include "src/qel/gameplay/lobby/news/NewsModule.cpp"
#include "src/qel/gameplay/lobby/news/controller/NewsSystem.cpp"
#include "src/qel/gameplay/lobby/news/model/NewsAsset.cpp"
