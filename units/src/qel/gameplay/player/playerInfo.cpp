// Written by CMake.
#include "src/qel/gameplay/player/playerInfo/PlayerInfoConfig.cpp"
#include "src/qel/gameplay/player/playerInfo/PlayerInfoModule.cpp"
#include "src/qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.cpp"
#include "src/qel/gameplay/player/playerInfo/model/PlayerInfoRecords.cpp"
#include "src/qel/gameplay/player/playerInfo/model/PlayerShowInfo.cpp"
