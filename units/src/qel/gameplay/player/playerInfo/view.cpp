// Written by CMake.
#include "src/qel/gameplay/player/playerInfo/view/PlayerHeadWidget.cpp"
#include "src/qel/gameplay/player/playerInfo/view/PlayerInfoMediator.cpp"
