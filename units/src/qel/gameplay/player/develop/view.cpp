// Written by CMake.
#include "src/qel/gameplay/player/develop/view/PlayerLevelupMediator.cpp"
#include "src/qel/gameplay/player/develop/view/PowerTipsMediator.cpp"
