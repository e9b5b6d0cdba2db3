// Written by CMake.
#include "src/qel/gameplay/contests/arena/ArenaModule.cpp"
#include "src/qel/gameplay/contests/arena/controller/ArenaActions.cpp"
#include "src/qel/gameplay/contests/arena/controller/ArenaBattles.cpp"
#include "src/qel/gameplay/contests/arena/controller/ArenaEmbattle.cpp"
#include "src/qel/gameplay/contests/arena/controller/ArenaSystem.cpp"
#include "src/qel/gameplay/contests/arena/controller/ArenaTimes.cpp"
#include "src/qel/gameplay/contests/arena/model/Arena.cpp"
#include "src/qel/gameplay/contests/arena/model/ArenaReward.cpp"
