// Written by CMake.
#include "src/qel/gameplay/lobby/poster/view/PailiantuMediator.cpp"
