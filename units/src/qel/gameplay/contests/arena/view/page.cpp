// Written by CMake.
#include "src/qel/gameplay/contests/arena/view/page/ArenaBubblesWidget.cpp"
#include "src/qel/gameplay/contests/arena/view/page/ArenaChallengeMediator.cpp"
#include "src/qel/gameplay/contests/arena/view/page/ArenaRivalCell.cpp"
#include "src/qel/gameplay/contests/arena/view/page/ArenaStandingWidget.cpp"
