// Written by CMake.
#include "src/qel/gameplay/player/develop/DevelopModule.cpp"
#include "src/qel/gameplay/player/develop/controller/CombatSystem.cpp"
#include "src/qel/gameplay/player/develop/controller/ConsumeSystem.cpp"
#include "src/qel/gameplay/player/develop/controller/DevelopSystem.cpp"
#include "src/qel/gameplay/player/develop/controller/DiffCommand.cpp"
#include "src/qel/gameplay/player/develop/model/BasePlayer.cpp"
#include "src/qel/gameplay/player/develop/model/Player.cpp"
