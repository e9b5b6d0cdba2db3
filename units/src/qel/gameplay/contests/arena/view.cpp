// Written by CMake.
#include "src/qel/gameplay/contests/arena/view/ArenaAwardMediator.cpp"
#include "src/qel/gameplay/contests/arena/view/ArenaMediator.cpp"
#include "src/qel/gameplay/contests/arena/view/ArenaReportMediator.cpp"
#include "src/qel/gameplay/contests/arena/view/ArenaVersusMediator.cpp"
