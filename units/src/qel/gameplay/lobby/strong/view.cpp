// Written by CMake.
#include "src/qel/gameplay/lobby/strong/view/BeStrongMediator.cpp"
