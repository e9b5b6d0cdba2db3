// Written by CMake.
#include "src/qel/gameplay/lobby/guide/view/GraphicTutorialsMediator.cpp"
