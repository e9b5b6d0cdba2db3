// Written by CMake.
#include "src/qel/gameplay/contests/tournament/view/ZyvEmbattleMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/ZyvFightGuessMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/ZyvFightMainMediator.cpp"
