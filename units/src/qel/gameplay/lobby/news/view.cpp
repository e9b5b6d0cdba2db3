// Written by CMake.
#include "src/qel/gameplay/lobby/news/view/NewsMediator.cpp"
