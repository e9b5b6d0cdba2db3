// Written by CMake.
#include "src/qel/gameplay/events/miniGame/view/rank/MiniGameRankMediator.cpp"
