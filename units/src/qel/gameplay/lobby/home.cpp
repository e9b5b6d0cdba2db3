// Written by CMake.
#include "src/qel/gameplay/lobby/home/HomeModule.cpp"
#include "src/qel/gameplay/lobby/home/controller/HomeGifts.cpp"
#include "src/qel/gameplay/lobby/home/controller/HomePopupQueue.cpp"
