// Written by CMake.
#include "src/qel/battle/view/realtime/RTPVPBattleMediator.cpp"
