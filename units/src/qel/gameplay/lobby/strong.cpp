// Written by CMake.
#include "src/qel/gameplay/lobby/strong/StrongModule.cpp"
#include "src/qel/gameplay/lobby/strong/controller/StrongSystem.cpp"
#include "src/qel/gameplay/lobby/strong/model/BeStrongManager.cpp"
